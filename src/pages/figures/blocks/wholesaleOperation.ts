/*
 * Follows the daily running of wholesale: what was added, withdrawn and sent out today, what still
 * waits, and the same three movements by day and by month. The day's figures come from one record,
 * while the chart and the table each read a list of their own, both dated by dayTime.
 */
import { wholesaleSaleByOperate } from '@/api/wholesaleSale'
import { scope } from '@/session/power'

import { cells, days, first } from '../readers'
import type { StatBlock } from '../statBlock'

export const operateDataStat: StatBlock = {
  // The dealer is read from the session at each question, so a change of user or dealer takes
  // effect without loading the module again.
  ask: ({ marketId }) => wholesaleSaleByOperate({ marketId, merchantId: scope().merchantId }),
  view: (r) => {
    // The waiting cars come from this record too; their tile opens the wholesale list.
    const today = first(r.dayInfo)
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '今日新增', value: today('wholesaleNewNumber') },
          { name: '今日取消', value: today('wholesaleCancelNumber') },
          { name: '今日批售出库', value: today('wholesaleOutNumber') },
        ],
      },
      {
        kind: 'tiles',
        tiles: [
          {
            name: '待批售',
            value: today('wholesaleStayNumber'),
            open: '/pages/carWholesale/whoCoutrolList/whoCoutrolList?isWholesaleSaleType=2',
          },
        ],
      },
      {
        title: '本月趋势图',
        ...days(r.monthInfo, 'dayTime', [
          ['新增数', 'wholesaleNewNumber', ''],
          ['取消数', 'wholesaleCancelNumber', ''],
          ['出库数', 'wholesaleOutNumber', ''],
        ]),
      },
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', '新增量', '取消量', '出库量'],
        rows: cells(r.monthlyInfo, 'dayTime', 'wholesaleNewNumber', 'wholesaleCancelNumber', 'wholesaleOutNumber'),
      },
    ]
  },
}
