import { type Certification, certificationResults } from '@/api/mailtruck'
import { ask, goWindow } from '@/frame'
import { resultOf } from '@/server/request'

/** The certification of an inspection order, with its number as it is printed. */
export const certificationResult = async (orderSn: string) =>
  certificationOf(resultOf(await certificationResults(orderSn)))

export function certificationOf(records: Certification[] | null | undefined) {
  const record = records?.[0]
  if (!record) return
  const { noSeriousAccident, noBurningAccident, noBubbleAccident, marketAbbreviation, createDate, countTotal } = record
  const day = String(createDate ?? '')
    .slice(0, 10)
    .replace(/[-?]/g, '')
  return {
    ...record,
    testState: [noSeriousAccident, noBurningAccident, noBubbleAccident].every((found) => found === '0'),
    orderId: `${marketAbbreviation}${day}${countTotal}`,
  }
}

/** `id` is the order's key. Without it the cancel page finds the order by its number. */
export async function cancelTestingOrder(orderSn: string, carId: string, id?: string) {
  if (await ask({ title: '提示', text: '您将进行取消订单操作，是否确认', yes: '是', no: '否' }))
    await goWindow('/pages/testing/testingCancel/testingCancel', { orderSn, carId, id })
}
