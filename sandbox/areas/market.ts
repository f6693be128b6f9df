import { byLetter } from '../make'
import { fundingChannelsOf, inOutOf, markets, serviceOf } from '../records/markets'
import { OWN_KINDS, PRODUCTS } from '../records/orders'
import { cities } from '../records/places'
import { either, type Handler, inScope, merchantSide, narrowed, refuse, serve } from '../serve'
import { marketOf } from './sysUser'

const settings =
  (of: typeof serviceOf): Handler =>
  ({ params }) => {
    const found = of(params.id ?? '')
    return Object.keys(found).length ? found : refuse('市场不存在')
  }

/** The kinds of inspections on sale; a market that is missing sells none. */
const GOODS: Record<string, string[]> = {
  671: OWN_KINDS.map(({ testAssay }) => testAssay),
  caf: ['1', '2', '7'],
  // It takes no car without a report.
  dlh: ['2', '3', '21'],
  fb9: ['7', '8', '16'],
}

serve('/market', {
  'GET getMarket': ({ user }) => marketOf(user),
  'POST selectmarketByMarketName': (ask) => {
    const found = narrowed(markets, { containing: ['marketName'], seen: seesMarket }, ask)
    return byLetter(found, ({ marketName }) => marketName).map(([letter, rows]) => ({
      marketNamePinYinAbbr: letter,
      dataArray: rows.map(({ marketId, marketName }) => ({ marketId, marketName })),
      marketIdList: null,
      marketName: null,
    }))
  },
  'POST selectMarketByCity': ({ body }) =>
    byLetter(
      cities.filter((city) => city.includes(body.city ?? '')),
      (city) => city,
    ).map(([cityAbbreviation, rows]) => ({ cityAbbreviation, dataArray: rows.map((city) => ({ city })) })),
  'GET serviceDetailed/:id': settings(serviceOf),
  'GET inOutDetailed/:id': settings(inOutOf),
  'POST getFundingChannelsByMarketId': ({ body }) => fundingChannelsOf(body.marketId),
  'GET getTestType/:marketId/:company': ({ params }) => GOODS[params.marketId ?? ''] ?? [],
  'GET getTestTypeInfo/:marketId/:company': ({ params }) => {
    const kinds = GOODS[params.marketId ?? ''] ?? refuse('该市场暂未开通检测商品')
    return params.company === '3' ? Object.keys(PRODUCTS) : kinds
  },
})

/** Merchants choose among all markets when they buy, the others among those that they work for. */
const seesMarket = either(merchantSide, inScope)
