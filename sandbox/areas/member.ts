import { balanceOf } from '../records/balances'
import { serviceOf } from '../records/markets'
import { agencies, merchants } from '../records/merchants'
import { inspectionGoods } from '../records/orders'
import { type Handler, inScope, page, refuse, serve } from '../serve'

serve('/member', {
  'POST memberMoneyByMemberId': ({ user, body }) => {
    const member = merchants.find(body.memberId) ?? agencies.find(body.memberId)
    if (!member || !inScope(user, member)) refuse('会员不存在')
    const { moneyChargeSurplus, moneyGiveSurplus } = balanceOf(body.memberId)
    return { moneyChargeSurplus, moneyGiveSurplus }
  },
  'POST shopByMany': ({ body }) =>
    page(
      inspectionGoods.filter(({ testingCompany }) => !body.testingCompany || testingCompany === body.testingCompany),
      body,
    ),
})

/** Each kind of business meets another answer. */
const PRICES: Record<string, () => unknown> = {
  本地过户: () => ({ goodsPrice: 180 }),
  本地转出: () => refuse('下单失败，账户余额不足'),
  外地转入: () => refuse('该业务暂停办理', 4000),
}
const priced: Handler = ({ body }) => PRICES[body.businessType]?.() ?? refuse('下单失败，未找到收费类型')
serve('/pays', { 'POST costTypesMethod': priced })

serve('/sys/user', {
  'GET getMemberUserByAgencyId/:id': ({ params }) => {
    const agency = agencies.find(params.id)
    if (!agency) return []
    const { isMarketMember, isAgencyMember } = serviceOf(agency.marketId)
    return [{ isMarketMember, isMerchantMember: isAgencyMember }]
  },
  'GET getMemberUserByMerchantId/:id': ({ params }) => {
    const merchant = merchants.find(params.id)
    if (!merchant) return []
    const { isMarketMember, isMerchantMember } = serviceOf(merchant.marketId)
    return [{ isMarketMember, isMerchantMember }]
  },
})
