import { byLetter } from '../make'
import { contractAreas, type Merchant, merchants } from '../records/merchants'
import { type Ask, type Handler, one, refuse, serve, told } from '../serve'
import { placeOf } from './carEntry'
import { own } from './sysUser'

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

const people = (merchant: Merchant) => {
  const { respoName, respoPhone, merchantPhone } = merchant
  const main = { linkMan: respoName, linkPhone: respoPhone, merchantPhone, type: '1' }
  const other = { linkMan: '李娜', linkPhone: '13857108899', merchantPhone, type: '2' }
  // Most have one main contact, the second merchant two, the third none, the fourth nobody at all.
  const all = [[main, other], [main, { ...other, type: '1' }], [other, { ...main, type: '2' }], []]
  return all[placeOf(merchant)] ?? all[0]
}
serve('/merchant', {
  'POST getFengCheMerchant': ({ user, body }) =>
    user.role === 'merchan' && user.merchantId === body.merchantId ? told('绑定成功') : refuse('仅车商负责人可绑定'),
  'GET selectMerchant': ({ user }) => ({ name: own(merchants.find(user.merchantId)).merchantName }),
  'GET contactByMerchantId/:id': () => [{ linkMan: '陈经理', linkPhone: '13957166001' }],
  'GET numberInfo/:id': ({ params }) =>
    contractAreas.rows
      .filter(({ merchantId }) => merchantId === params.id)
      .reduce((free, { rentalsNumber, carNumber }) => free + rentalsNumber - carNumber, 0),
  'POST selectMerchant': one(merchants, { by: 'relationId' }),
  'GET getMerPhone/:id': ({ params }) => people(merchants.find(params.id) ?? refuse('车商不存在')),
  'POST selectMerchantByMerchantId': ({ body }) => {
    const merchant = merchants.find(body.merchantId) ?? refuse('车商不存在')
    // The second of a market has lost its right to sell wholesale.
    return {
      ...merchant,
      isWholesaleSaleMerchant: '1',
      wholesaleDealerMerchant: placeOf(merchant) === 1 ? '过期' : '有效',
    }
  },
})
