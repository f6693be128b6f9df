import { keep } from '../host'
import { batteryCars, batteryReport, maintenanceReport } from '../records/reportContents'
import { brandPrice, type SoldGoods, soldGoods } from '../records/reportOrders'
import { type User, users } from '../records/users'
import { orderRoutes, reportOf, reportsBy, sell } from '../reports'
import { type Ask, inScope, narrowed, page, refuse, serve } from '../serve'
import { table } from '../tables'

/** Who has proved who he is; "0" has yet to sign. */
interface RealName {
  userId: string
  signingStatus: string
}
const realNames = table<RealName>('userId', () =>
  Object.entries({ merchanstaff: '0', market: '1', agency: '1' }).map(([name, signingStatus]) => ({
    userId: users.rows.find(({ username }) => username === name)!.userId,
    signingStatus,
  })),
)

/** Of the market that is named; users above them see those of all their markets. */
const goodsOf = (ask: Ask) => narrowed(soldGoods, { same: ['marketId'] }, ask)

const hasMaintenance = ({ goodsType, goodsSource, subType }: SoldGoods) =>
  (goodsType === '2' && goodsSource === '1') || !!subType?.includes('维保记录')
/** Maintenance records cost what their brand does, beside the goods' own price. */
function priceOf(goods: SoldGoods, { brandName }: Record<string, string>) {
  if (!hasMaintenance(goods)) return goods.goodsPrice
  const price = brandName ? brandPrice(brandName) : null
  return typeof price === 'number' ? Math.round((price + (goods.goodsPrice ?? 0)) * 100) / 100 : null
}
function checkBuyer(goods: SoldGoods, user: User) {
  if (!['0', '1'].includes(goods.isCertification)) refuse('商品信息配置有误')
  if (goods.isCertification === '1' && realNames.find(user.userId)?.signingStatus !== '1') refuse('请先完成实名认证')
}

const IDENTITY = [
  'userName',
  'idCard',
  'gender',
  'startDate',
  'endDate',
  'issue',
  'certificateFront',
  'certificateBack',
]

serve('/goodsInitialize', {
  ...orderRoutes('goodsInitialize', 'goToPay'),
  'POST selectMarketGoodsInitializeByMany': (ask) => page(goodsOf(ask), ask.body),
  'POST selectMarketGoodsInitialize': (ask) => (ask.body.marketId ? goodsOf(ask) : []),
  'POST getMaintenanceBrandPrice': ({ body }) => {
    const goodsPrice = brandPrice(body.brandName)
    return goodsPrice === undefined ? refuse('该品牌暂不支持查询') : { goodsPrice }
  },
  'GET getBatteryCar/:vin': ({ params }) => batteryCars(params.vin!),

  'POST insertVehicleOrders': (ask) => {
    const goods = soldGoods.find(ask.body.goodsId) ?? refuse('商品已下架')
    if (!inScope(ask.user, goods)) refuse('商品已下架')
    checkBuyer(goods, ask.user)
    if (goods.goodsType === '3' && goods.goodsSource === '1' && !ask.body.batteryCarId) refuse('请选择车型')
    return sell(ask, 'goodsInitialize', 'queryInsurance', { ...goods, goodsPrice: priceOf(goods, ask.body)! })
  },
  'POST selectVehicleOrdersByMany': (ask) =>
    reportsBy(ask, 'goodsInitialize', ({ vin }) => !ask.body.allVin || vin === ask.body.allVin),
  'GET selectVehicleOrdersByOrderId/:orderId': (ask) => reportOf(ask, 'goodsInitialize'),
  'POST selectBlurVin': (ask) => {
    const { list } = reportsBy(
      { ...ask, body: { marketId: ask.body.marketId, pageSize: 999 } },
      'goodsInitialize',
      ({ vin }) => vin.includes(String(ask.body.vin).toUpperCase()),
    )
    return [...new Set(list.map(({ vin }) => vin))].slice(0, 20)
  },
  'GET getBatteryReport/:orderId': (ask) => {
    const { batteryResult, vin } = reportOf(ask, 'goodsInitialize')
    return batteryResult === '0' ? batteryReport(vin) : refuse('暂无电池报告')
  },
  'GET getMaintenanceReportPenghai/:orderId': (ask) => {
    const { maintenanceResult, vin } = reportOf(ask, 'goodsInitialize')
    return maintenanceResult === '0' ? maintenanceReport(vin) : refuse('暂无维保报告')
  },

  // Whatever number is asked for: nobody learns of others.
  'GET getAuthInfo/:mobile': ({ user }) => realNames.find(user.userId) ?? null,
  'POST realNameAuthentication': ({ user, body }) => {
    const known = realNames.find(user.userId)
    if (body.signingType === '0') {
      if (IDENTITY.some((field) => !body[field])) refuse('身份信息不完整')
      if (!known) realNames.add({ userId: user.userId, signingStatus: '0' })
      return user.userId
    }
    if (!known || body.userId !== user.userId) return refuse('请先提交身份信息')
    if (!body.signImage) refuse('请手写签名')
    known.signingStatus = '1'
    return null
  },
  'POST uploadSignImage': ({ files }) => keep(files[0]),
})
