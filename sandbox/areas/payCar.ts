import { happening } from '../happenings'
import { collect, settle } from '../records/accounts'
import { type Collection, collections } from '../records/deals'
import { type CarSettlement, finished, type FinishedSettlement, openSales, settlementOf } from '../records/settlements'
import { inScope, type Narrow, one, paged, refuse, seesPassers, serve } from '../serve'

const waiting = () => collections.rows.filter(({ status }) => ['applied', 'processing'].includes(status))
const text = ({ amount, recvBankAcctName }: Collection) => `${amount / 100}元 ${recvBankAcctName}`
happening('collectionPaid', { title: '买方付清收款单', among: waiting, text, act: collect })
happening('collectionFails', {
  title: '收款单失效',
  among: waiting,
  text,
  act: (collection: Collection) => void (collection.status = 'failed'),
})
happening('refundArrives', {
  title: '退款到买方账户',
  among: () => collections.rows.filter(({ status }) => status === 'refunding'),
  text,
  act: (collection: Collection) => void (collection.status = 'refunded'),
})
happening('refundWillFail', {
  title: '该笔收款退款时失败',
  among: () => collections.rows.filter(({ status }) => status === 'succeeded'),
  text,
  act: (collection: Collection) => void (collection.refundFails = true),
})
happening('dealSettled', {
  title: '平台结算销售订单',
  among: openSales,
  text: ({ orderNum, seriesName }) => `${orderNum} ${seriesName}`,
  act: settle,
})

const pending = { rows: [] as CarSettlement[] }
Object.defineProperty(pending, 'rows', { get: () => openSales().map((sale) => settlementOf(sale)) })

const filters = {
  same: ['bankClearType', 'marketId', 'merchantId'] as const,
  ending: ['orderNum'] as const,
}
const isCar = ({ vin, brandName, seriesName }: CarSettlement, asked: Record<string, string | null>) =>
  vin.endsWith(asked.vin ?? '') &&
  (!asked.brandName || asked.brandName === brandName) &&
  (!asked.seriesName || asked.seriesName === seriesName)
/** Several cars in one text, as the list of finished settlements gives them. */
const packed = ({ cars, payArr: _, ...settlement }: FinishedSettlement) => ({
  ...settlement,
  carArr: cars
    .map((car) =>
      [car.id, car.vin, car.finalPrice, `${car.seriesName} ${car.styleName}`, car.sharePath, car.transactionType].join(
        '|',
      ),
    )
    .join(),
})

serve('/payCar', {
  'POST getPayCarByMany': paged(collections, {
    seen: seesPassers,
    same: ['orderId'],
    order: () => (a: Collection, b: Collection) => b.createdAt.localeCompare(a.createdAt),
  }),
  'POST getPayCarById': one(collections),

  'POST getPaySettByMany': paged(pending, {
    ...(filters as unknown as Narrow<CarSettlement>),
    seen: seesPassers,
    span: { soldAt: ['startTime', 'endTime'] },
    also: (car, { body }) => isCar(car, body),
    order: () => (a, b) => b.soldAt.localeCompare(a.soldAt),
  }),
  'POST getPaySettFinishByMany': paged(finished, {
    ...(filters as unknown as Narrow<FinishedSettlement>),
    seen: seesPassers,
    span: { settleFinishTime: ['startTime', 'endTime'] },
    also: ({ cars }, { body }) =>
      !(body.vin || body.brandName || body.seriesName) || cars.some((car) => isCar(car, body)),
    order: () => (a, b) => b.settleFinishTime.localeCompare(a.settleFinishTime),
    show: packed,
  }),
  'POST getPaySettById': ({ user, body }) => {
    const car = [...pending.rows, ...finished.rows.flatMap(({ cars }) => cars)].find(({ id }) => id === body.id)
    if (!car || !inScope(user, car)) refuse('结算记录不存在')
    const { orderNum: _, settleFinishTime: __, ...told } = car as CarSettlement & { settleFinishTime?: string }
    return told
  },
  'POST getSettFinishInfoById': one(finished, {
    show: ({ id: settlementId, cars, payArr }) => ({
      id: settlementId,
      payArr,
      settleStatus: '1',
      finishCarArr: cars.map(
        ({ id, seriesName, styleName, licensePlate, vin, transactionType, finalPrice, sharePath }) => ({
          orderSettId: id,
          seriesName,
          styleName,
          licensePlate,
          vin,
          transactionType,
          finalPrice,
          sharePath,
        }),
      ),
    }),
  }),
})
