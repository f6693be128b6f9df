import { IN_STOCK } from '../figures/common'
import { type Car, cars } from '../records/cars'
import { quoteOf } from '../records/fees'
import { memberFlags, memberOf } from '../records/members'
import { merchants } from '../records/merchants'
import { inspectionGoods } from '../records/orders'
import { type Handler, inScope, page, paged, refuse, serve } from '../serve'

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

const ORDERS: Record<string, (a: Car, b: Car) => number> = {
  1: (a, b) => b.createdAt.localeCompare(a.createdAt),
  2: (a, b) => a.createdAt.localeCompare(b.createdAt),
  3: (a, b) => b.onlinePriceCents - a.onlinePriceCents,
  4: (a, b) => a.onlinePriceCents - b.onlinePriceCents,
  5: (a, b) => b.licensedAt.localeCompare(a.licensedAt),
  6: (a, b) => a.mileage - b.mileage,
}
serve('/car', {
  'POST selectCarByMany': paged(cars, {
    same: ['marketId', 'relationId', 'brandName', 'seriesName'],
    ending: ['vin', 'rFid'],
    also: ({ state }) => IN_STOCK.includes(state),
    order: ({ body }) => ORDERS[body.orderNum],
    show(car) {
      const merchant = merchants.find(car.relationId)
      return { ...car, respoPhone: merchant?.respoPhone, merchantAddress: merchant?.merchantAddress }
    },
  }),
})

serve('/pays', {
  'POST costTypesMethod': ({ body }) => quoteOf(body.merchantId, body.businessType),
  // The fee by vehicle, and the one by business.
  'POST method': ({ body }) => Math.round(120 + Number.parseFloat(body.displacement) * 40),
  'POST westMethod': ({ body }) =>
    ({ 本地过户: 200, 本地转出: 260, 外地转入: 230 })[String(body.businessType)] ?? refuse('未找到收费标准'),
})

const flags: Handler = ({ params }) => memberFlags(params.id)
serve('/sys/user', { 'GET getMemberUserByAgencyId/:id': flags, 'GET getMemberUserByMerchantId/:id': flags })
