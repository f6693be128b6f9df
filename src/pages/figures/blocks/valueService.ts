/*
 * Sums up a market's extra services. Named figures fill a row of tiles for the month and one for
 * today; then come the trend, three rings and the monthly table. Two of the rings draw on the same
 * list of records and pick their entries by name.
 */
import * as market from '@/api/infoMarket'

import { cells, days, named, pairs } from '../readers'
import type { Part, StatBlock } from '../statBlock'
import { PALE_BLUE } from './colors'

/** Services beside the sale: orders, filings, outside inspections. */
export const AppreSta: StatBlock = {
  ask: market.isValueService,
  view: (r) => {
    const figure = named(r.valueServiceMany, 'invoiceName', 'invoiceNumber')
    // Filings and outside inspections arrive mixed in this one list.
    const records = pairs(r.monthRecordType, 'valueName', 'valueNumber')
    // Keeps the entries with the given names, in the server's order. A name that neither ring asks
    // for is not shown, so a new kind has to be added below.
    const ofRecords = (title: string, icon: string, ...names: string[]): Part => ({
      title,
      kind: 'ring',
      items: records.filter(([name]) => names.includes(name)),
      unit: '单',
      icon,
      colors: PALE_BLUE,
    })
    // Period and service joined, such as 本月备案量, make both the caption and the key.
    return [
      ...['本月', '今日'].map((time): Part => ({
        kind: 'tiles',
        tiles: ['增值订单', '备案量', '外检量'].map((name) => ({ name: time + name, value: figure(time + name) })),
      })),
      {
        title: '本月趋势图',
        ...days(r.monthTrend, 'soldDate', [
          ['增值订单', 'valueNumber', '单'],
          ['备案量', 'recordNumber', '单'],
          ['外检量', 'inspectionNumber', '单'],
        ]),
      },
      {
        title: '本月增值数据',
        kind: 'ring',
        items: pairs(r.monthValueType, 'businessType', 'valueNumber'),
        unit: '单',
        icon: 'service',
      },
      ofRecords('本月备案数据', 'filing', '身份证', '营业执照'),
      ofRecords('本月外检数据', 'inspected', '外检通过', '外检不通过'),
      {
        title: '月度统计',
        kind: 'table',
        years: true,
        head: ['月份', '增值订单', '备案量', '外检量'],
        rows: cells(r.monthInOut, 'soldDate', 'invoiceNumber', 'invoiceRecordNumber', 'invoiceInspectionNumber'),
      },
    ]
  },
}
