import { byLetter } from '../make'
import { carsOn } from '../records/cars'
import { areasOf } from '../records/customers'
import { conditionOf, contractAreas, type Merchant, merchants } from '../records/merchants'
import { toolShops } from '../records/toolShops'
import { type Ask, type Handler, one, refuse, serve } from '../serve'
import { own } from './sysUser'

const entry = ({ merchantId, merchantName, merchantArr, merchantAbbreviation, marketId }: Merchant) => ({
  merchantId,
  merchantName,
  merchantArr,
  merchantAbbreviation,
  marketId,
})
/** Without a market, those of the user's own. */
const chosen = ({ body, user }: Ask) => {
  const market = body.marketId || user.marketId
  return merchants.rows.filter(
    ({ marketId, merchantArr }) => (!market || marketId === market) && merchantArr.includes(body.merchantName ?? ''),
  )
}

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

export const people = (merchant: Merchant) => {
  const { respoName, respoPhone, merchantPhone } = merchant
  const main = { linkMan: respoName, linkPhone: respoPhone, merchantPhone, type: '1' }
  const other = { linkMan: '李娜', linkPhone: '13857108899', merchantPhone, type: '2' }
  const contacts = {
    'two main': [main, { ...other, type: '1' }],
    'no main': [other, { ...main, type: '2' }],
    nobody: [],
    'no phone': [{ ...main, linkPhone: '' }],
  }
  const condition = conditionOf('contacts', merchant.merchantId)
  return condition ? contacts[condition] : [main, other]
}
serve('/merchant', {
  'POST areaByMarketId': ({ body }) => areasOf(body.marketId),
  'GET selectMerchant': ({ user }) => ({ name: own(merchants.find(user.merchantId)).merchantName }),
  'GET contactByMerchantId/:id': () => [{ linkMan: '陈经理', linkPhone: '13957166001' }],
  'GET numberInfo/:id': ({ params }) =>
    contractAreas.rows
      .filter(({ merchantId }) => merchantId === params.id)
      .reduce((free, area) => free + area.rentalsNumber - carsOn(area), 0),
  'POST selectMerchant': one(merchants, { by: 'relationId' }),
  'GET getMerPhone/:id': ({ params }) => people(merchants.find(params.id) ?? refuse('车商不存在')),
  'POST selectMerchantByMerchantId': ({ body }) => {
    const merchant = merchants.find(body.merchantId) ?? refuse('车商不存在')
    return {
      ...merchant,
      ...toolShops.find(merchant.merchantId),
      isMerchantAutohome: conditionOf('portal', merchant.merchantId) === 'no account' ? '0' : '1',
      isWholesaleSaleMerchant: '1',
      wholesaleDealerMerchant: conditionOf('wholesale', merchant.merchantId) ? '过期' : '有效',
    }
  },
})
