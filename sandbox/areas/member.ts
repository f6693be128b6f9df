import { memberFlags, memberOf } from '../records/members'
import { merchants } from '../records/merchants'
import { inspectionGoods } from '../records/orders'
import { type Handler, inScope, page, refuse, serve } from '../serve'

serve('/member', {
  'POST memberMoneyByMemberId': ({ user, body }) => {
    const { memberId, marketId, moneyChargeSurplus, moneyGiveSurplus } = memberOf(body.memberId)
    if (!inScope(user, merchants.find(memberId) ?? { marketId, agencyId: memberId })) refuse('会员不存在')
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

const flags: Handler = ({ params }) => memberFlags(params.id)
serve('/sys/user', { 'GET getMemberUserByAgencyId/:id': flags, 'GET getMemberUserByMerchantId/:id': flags })
