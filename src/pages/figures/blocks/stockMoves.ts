/*
 * Counts the cars that entered and left, today and this month, for a market or a dealer. Beside
 * the statistics each block asks for the market's approval rules, which reach the view as its
 * third argument. They decide whether the tiles for waiting cars appear; the rest depends on the
 * answer and the side alone.
 */
import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'
import { aboveMarkets } from '@/session/power'
import { marketRules } from '@/shared/market/marketRules'

import { barTabs } from '../parts'
import { cells, days, first, pairs } from '../readers'
import type { Row, StatBlock, Tile } from '../statBlock'

/** Do cars wait for the market's approval before they enter ("0"), and before they leave? */
async function approvals(marketId: string): Promise<Row> {
  // The switches are read only after ready() has settled, since they may not be loaded before.
  const rules = marketRules(marketId)
  const isKnown = await rules.ready()
  const { isInExamine, isOutExamine } = rules.switches
  if (marketId && isKnown) return { isInExamine, isOutExamine }
  // With no market chosen or no known rules, both directions share one default: "0" above the
  // markets, so waiting cars are shown, and "1" otherwise, so they are hidden.
  const usual = aboveMarkets() ? '0' : '1'
  return { isInExamine: usual, isOutExamine: usual }
}

/**
 * The waiting tiles open this list, and the type in the query tells it which of the two queues to
 * show.
 */
const LIST = '/pages/carAdmin/carFivePge/guanli/guanli'

/** Cars that entered and left. */
const block = (side: 'market' | 'dealer'): StatBlock => {
  const ofMarket = side === 'market'
  const call = ofMarket ? market.isInOutLibrary : dealer.isInOutLibrary
  return {
    ask: call,
    aside: ({ marketId }) => approvals(marketId),
    view: (r, _, rules) => {
      const figure = first(r.info)
      // The rules can be undefined; the comparison with "0" then fails and yields false, which is
      // filtered out below. If neither direction needs approval, the row stays with no tiles.
      const waiting: (Tile | false)[] = [
        rules?.isInExamine === '0' && {
          name: '今日待入库',
          value: figure('dayStayInNumber'),
          open: `${LIST}?type=dairuku`,
        },
        rules?.isOutExamine === '0' && {
          name: '今日待出库',
          value: figure('dayStayOutNumber'),
          open: `${LIST}?type=daichuku`,
        },
      ]
      // Market rows have a separate field for each direction. Dealers' rows call both monthNumber,
      // and the list they come from tells the direction.
      const [entered, left] = ofMarket ? ['monthInNumber', 'monthOutNumber'] : ['monthNumber', 'monthNumber']
      const [brandIn, brandOut, seriesIn, seriesOut] = ofMarket
        ? ['入库Top10', '出库Top10', '入库Top10', '出库Top10']
        : ['入库品牌', '出库品牌', '入库车系', '出库车系']
      // The monthly rows also sit under another key on each side, though their fields are the
      // same.
      return [
        {
          kind: 'tiles',
          tiles: [
            { name: '今日入库', value: figure('dayInNumber') },
            { name: '今日出库', value: figure('dayOutNumber') },
            { name: '本月入库', value: figure('monthInNumber') },
            { name: '本月出库', value: figure('monthOutNumber') },
          ],
        },
        { kind: 'tiles', tiles: waiting.filter((tile) => !!tile) },
        {
          title: '本月趋势图',
          ...days(r.monthTrend, 'soldDate', [
            ['入库数', 'inventoryNumber', '辆'],
            ['出库数', 'stockFinishNumber', '辆'],
          ]),
        },
        barTabs(
          '本月品牌数据',
          [brandIn, pairs(r.monthBrandIn, 'brandName', entered)],
          [brandOut, pairs(r.monthBrandOut, 'brandName', left)],
        ),
        barTabs(
          '本月车系数据',
          [seriesIn, pairs(r.monthSeriesIn, 'seriesName', entered)],
          [seriesOut, pairs(r.monthSeriesOut, 'seriesName', left)],
        ),
        {
          title: '月度统计',
          kind: 'table',
          years: true,
          head: ['月份', '入库量', '出库量'],
          rows: cells(ofMarket ? r.monthInfo : r.monthInOut, 'soldDate', 'inventoryNumber', 'stockFinishNumber'),
        },
      ]
    },
  }
}

export const ChuRuKuSta = block('market')
export const ChuRuKuStaMerchan = block('dealer')
