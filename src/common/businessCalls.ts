import { selectAppVersion } from '@/api/appVersion'
import { getCarInfo } from '@/api/car'
import { carTypeSelectTypeDataByType } from '@/api/carCatalogue'
import { carGetParkingLotApi, carGetParkingLotApiByAreaId, getIndicatorsLot } from '@/api/carEntry'
import { certificationResults } from '@/api/mailtruck'
import { shortUrlUp } from '@/api/wechatUser'
import { ask, goWindow, loading, toast } from '@/frame'
import { copyText } from '@/phone/clipboard'

import { retTime } from './dates'
import { handleOrderResultArr } from './orderResults'
import { type Reply, resultOf } from './request'

/** Before a car is entered: true, false, or nothing when no answer came. */
async function mayEnter(check: Promise<Reply | undefined>, refusal?: string) {
  loading()
  const reply = await check
  if (!reply) return
  const passed = reply.code === 200
  const text = passed ? reply.message : (refusal ?? reply.message)
  if (text) toast(text)
  return passed
}
const NO_SPACE = '当前车位数已满，不能进行录车操作'

export const carGetParkingLot = (merchantId: string) => mayEnter(carGetParkingLotApi(merchantId), NO_SPACE)

export async function carGetParkingLotByAreaId(
  marketId?: string | null,
  merchantId?: string | null,
  areaId?: string | null,
) {
  if (!marketId || !merchantId || !areaId) return
  return mayEnter(carGetParkingLotApiByAreaId(marketId, merchantId, areaId), NO_SPACE)
}

export const getIndicatorsLots = (merchantId: string) => mayEnter(getIndicatorsLot(merchantId))

export async function getCarInfos(id: string, renewalInspectionType: string | null = null) {
  loading('正在加载...')
  const car = resultOf(await getCarInfo({ id, renewalInspectionType }))
  return car && handleOrderResultArr(car)
}

export const getCarInfoByCarType = async (typeId: string | number) =>
  resultOf(await carTypeSelectTypeDataByType(typeId))

/** The certification of an inspection order, with its number as it is printed. */
export async function certificationResult(orderSn: string) {
  const record = resultOf(await certificationResults(orderSn))?.[0]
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

export async function SelectAppVersion() {
  const reply = await selectAppVersion()
  return reply && { state: reply.code === 200, result: reply.result, message: reply.message }
}

export async function cancelTestingOrder(orderSn: string, carId: string) {
  if (await ask({ title: '提示', text: '您将进行取消订单操作，是否确认', yes: '是', no: '否' }))
    await goWindow('/pages/testing/testingCancel/testingCancel', { orderSn, carId })
}

/** Keeps a share record on the server under its share id. */
export const shortSaveUrl = (shortId: string, shortContent: string) =>
  shortUrlUp({ shortId, shortContent }).then(
    () => {},
    () => {},
  )

export async function copyData(text: string, confirmation = '复制成功') {
  await copyText(text)
  toast(confirmation)
}

const seconds = (time: string) => new Date(time.replace(/-/g, '/')).getTime() / 1000
export const timerslve = (from: string, to: string) => seconds(to) - seconds(from)
/** True while fewer than so many seconds have passed since a time. */
export const timerScaInfo = (time: string, span: number) => timerslve(time, retTime()) < span
