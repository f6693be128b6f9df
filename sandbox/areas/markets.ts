import { byLetter } from '../make'
import { inOutOf, markets, serviceOf } from '../records/markets'
import { contractAreas, type Merchant, merchants } from '../records/merchants'
import { PRODUCTS } from '../records/orders'
import { cities } from '../records/places'
import { type Ask, type Handler, inScope, listed, narrowed, one, refuse, serve } from '../serve'

const settings =
  (of: typeof serviceOf): Handler =>
  ({ params }) => {
    const found = of(params.id ?? '')
    return Object.keys(found).length ? found : refuse('市场不存在')
  }

/** The market that sells no inspections. */
const GOODS: Record<string, string[]> = { 671: ['1', '7', '8', '12'], caf: ['1', '2', '7'], fb9: ['7', '8', '16'] }

serve('/market', {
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
  'GET getTestType/:marketId/:company': ({ params }) => GOODS[params.marketId ?? ''] ?? [],
  'GET getTestTypeInfo/:marketId/:company': ({ params }) => {
    const kinds = GOODS[params.marketId ?? ''] ?? refuse('该市场暂未开通检测商品')
    return params.company === '3' ? Object.keys(PRODUCTS) : kinds
  },
})

/** Merchants choose among all markets when they buy. */
function seesMarket(user: Ask['user'], market: object) {
  return user.role.startsWith('group') ? inScope(user, market) : true
}

const entry = ({ merchantId, merchantName, merchantArr, merchantAbbreviation, marketId }: Merchant) => ({
  merchantId,
  merchantName,
  merchantArr,
  merchantAbbreviation,
  marketId,
})
const chosen = ({ body }: Ask) =>
  merchants.rows.filter(
    ({ marketId, merchantArr }) =>
      (!body.marketId || marketId === body.marketId) && merchantArr.includes(body.merchantName ?? ''),
  )

const merchantsByLetter: Handler = (ask) =>
  byLetter(chosen(ask), ({ merchantName }) => merchantName).map(([merchantNamePinYinAbbr, rows]) => ({
    merchantNamePinYinAbbr,
    dataArray: rows.map(entry),
  }))
const merchantsByArea: Handler = (ask) => {
  const groups = new Map<string, Merchant[]>()
  for (const merchant of chosen(ask)) {
    const areas = contractAreas.rows.filter(({ merchantId }) => merchantId === merchant.merchantId)
    for (const name of areas.length ? areas.map(({ areaName }) => areaName) : ['未签约区域'])
      groups.set(name, [...(groups.get(name) ?? []), merchant])
  }
  return [...groups].sort().map(([areaName, rows]) => ({ areaName, dataArray: rows.map(entry) }))
}

serve('/app/rating', {
  'POST letterPage': merchantsByLetter,
  'POST getLetterPageInfo': merchantsByLetter,
  'POST getMerchantByAreaId': merchantsByArea,
  'POST getMerchantInfoByAreaId': merchantsByArea,
})

serve('/merchant', {
  'GET contactByMerchantId/:id': () => [{ linkMan: '陈经理', linkPhone: '13957166001' }],
  'GET numberInfo/:id': ({ params }) =>
    contractAreas.rows
      .filter(({ merchantId }) => merchantId === params.id)
      .reduce((free, { rentalsNumber, carNumber }) => free + rentalsNumber - carNumber, 0),
  'POST selectMerchant': one(merchants, { by: 'relationId' }),
})

serve('/parkingArea', {
  // Merchants send each other cars.
  'POST getAreaByMerchantId': listed(contractAreas, { same: ['marketId', 'merchantId'], seen: () => true }),
  'POST selectMarketOrMerchantArea': listed(contractAreas, { same: ['marketId', 'merchantId'] }),
})

const roomOf = (areas: typeof contractAreas.rows) =>
  areas.some(({ carNumber, rentalsNumber }) => carNumber < rentalsNumber) ? null : refuse('车位已满')
serve('/car', {
  // Who rents no area of his own stands on the common ground.
  'GET getParkingLot/:merchantId': ({ params }) => {
    const rented = contractAreas.rows.filter(({ merchantId }) => merchantId === params.merchantId)
    return rented.length ? roomOf(rented) : null
  },
  'GET getParking/:marketId/:merchantId/:areaId': ({ params }) =>
    roomOf(contractAreas.rows.filter(({ bindAreaId }) => bindAreaId === params.areaId)),
})
