import { now, today } from '../make'
import { type Car, cars } from '../records/cars'
import { areasOf, countedCar, countOf, counts, isCounted, stockFor } from '../records/counts'
import { merchants } from '../records/merchants'
import { type Ask, found, type Handler, holds, inScope, page, refuse, serve, told } from '../serve'
import { json } from './carEntry'

/** The cars of the target, as far as the user may see them. */
const stock = ({ user, body }: Ask) => stockFor(body).filter((car) => inScope(user, car))
const ends = (held: string | null, asked: unknown) =>
  !asked || !!held?.toUpperCase().endsWith(String(asked).toUpperCase())

const list: Handler = (ask) => {
  const { vin, rFid, currentPlateNumber } = ask.body
  const rows = stock(ask).filter(
    (car) => ends(car.vin, vin) && ends(car.rFid, rFid) && car.currentPlateNumber.includes(currentPlateNumber ?? ''),
  )
  const answer = page(rows, ask.body)
  return { ...answer, list: answer.list.map(countedCar) }
}
const verify: Handler = (ask) => {
  if (!holds('carAdmin')(ask.user)) refuse('您没有权限进行此操作')
  const { rFid } = ask.body
  const car =
    cars.rows.find(
      (one) => one.state !== '2' && inScope(ask.user, { marketId: one.marketId }) && rFid && ends(one.rFid, rFid),
    ) ?? refuse('未查询到该车辆')
  const target = stock(ask)
  const isTargets = target.includes(car)
  const count = countOf(car.id)
  const { inventoryDate } = count
  if (isTargets) count.inventoryDate = now()
  const { merchantName, firstTesting, inOutState, state } = car
  const result = {
    ...countedCar(car),
    merchantName,
    firstTesting,
    inOutState,
    state,
    inventoryDate,
    inventoryNumber: target.filter(isCounted).length,
    inventoryCarNumber: target.length,
  }
  return isTargets ? result : json({ code: 501, message: '非本车商车辆', result })
}

serve('/inventory', {
  'POST inventoryHome': ({ user }) => {
    const dates = counts.rows
      .filter(({ carId }) => inScope(user, cars.find(carId) as Car))
      .flatMap(({ inventoryDate }) => inventoryDate ?? [])
      .sort()
    const lastInventory = dates.at(-1) ?? null
    return { todayInventory: !!lastInventory?.startsWith(today()), lastInventory }
  },
  'GET frozen/:id': ({ user, params }) => {
    const merchant = merchants.find(params.id)
    if (!merchant || !inScope(user, merchant)) refuse('车商不存在')
    const { logoImgUrl, merchantName, marketId, merchantId } = merchant!
    const libraryNumber = stockFor({ marketId, relationId: merchantId }).length
    return { logoImgUrl, merchantName, isNotVip: '1', isAuthMerchant: '1', isMortgageMerchant: '0', libraryNumber }
  },
  'POST getAreaCarCount': (ask) => ({
    areaName: areasOf(ask.body.marketId).find(({ areaId }) => areaId === ask.body.areaId)?.areaName ?? '',
    libraryNumber: stock(ask).length,
  }),
  'POST inventoryMany': list,
  'POST getInventoryCar': list,
  'POST inventoryVerify': verify,
  'POST areaInventoryVerify': verify,
  'POST verifyNumber': (ask) => ({ s1: stock(ask).filter(isCounted).length, s2: stock(ask).length }),
  'POST verifyMany': (ask) => {
    const answer = page(
      stock(ask).filter((car) => isCounted(car) === (ask.body.isInventory === '1')),
      ask.body,
    )
    return { ...answer, list: answer.list.map(countedCar) }
  },
  'POST getInvInfo': (ask) => {
    if (!holds('carAdmin')(ask.user)) refuse('您没有权限进行此操作')
    countOf(found(cars, ask, 'carId').id).inventoryInfo = ask.body.inventoryInfo
    return told('备注成功')
  },
})
serve('/parkingArea', {
  'POST areaList': ({ user, body }) =>
    page(inScope(user, { marketId: body.marketId }) ? areasOf(body.marketId) : [], body),
})
