import * as market from '@/api/infoMarket'
import * as dealer from '@/api/infoMerchant'

import { cells, named, share } from '../readers'
import type { StatBlock } from '../statBlock'
import { PALE_BLUE } from './colors'

/** How many of the cars that left the stock were certified; a market's also by area. */
const block = (side: 'market' | 'dealer'): StatBlock => ({
  period: 'month',
  ask: side === 'market' ? market.isTestingAuth : dealer.isTestingAuthMerchant,
  view: (r) => {
    const figure = named(r.info, 'stockOutName', 'stockOutNumber')
    const [out, certified] = [figure('出库总数'), figure('认证⻋数')]
    const ofMarket = side === 'market'
    return [
      {
        kind: 'tiles',
        tiles: [
          { name: '出库总数', value: out },
          { name: '认证车数', value: certified },
          { name: '认证车占比', value: share(certified, out), digits: ofMarket ? 1 : 0, unit: '%' },
        ],
      },
      {
        kind: 'ring',
        items: [
          ['非认证车', out - certified],
          ['认证车', certified],
        ],
        unit: '辆',
        icon: 'out',
        colors: PALE_BLUE,
        ...(ofMarket && { tall: true }),
      },
      ...(ofMarket
        ? [
            {
              title: '区域明细',
              kind: 'table' as const,
              head: ['区域', '出库总数', '认证车数', '认证车占比'],
              rows: cells(r.areaInfo, 'areaName', 'stockOutNumber', 'stockOutAuthNumber', 'stockOutAuthMix'),
            },
          ]
        : []),
    ]
  },
})

export const authOutAnalyse = block('market')
export const authOutAnalyseMerchan = block('dealer')
