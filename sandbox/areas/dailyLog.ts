import { carLog, logged } from '../records/carLog'
import { type Car, cars } from '../records/cars'
import { isParty } from '../records/moves'
import { type Ask, found, note, serve } from '../serve'

// The log.

/** What the steps through the stock are called in the log of the car. */
const step =
  (name: string): ((ask: Ask) => void) =>
  ({ user, body, params }) => {
    const { rejectContent: remarksInfo = null, freezingCause: remark = null } = body
    const carId = params.id ?? body.carId ?? body.id
    if (carId) logged(user, carId, name, { remarksInfo, remark })
  }
note('/car', {
  'POST toInApply': step('申请入库'),
  'POST getToInExamine': step('同意入库'),
  'GET toInExamine/:id': step('同意入库'),
  'POST toInEeject': step('驳回入库'),
  'GET toShelfExamine/:id': step('同意上架'),
  'POST toShelfEeject': step('驳回上架'),
  'POST toOutApply': step('申请出库'),
  'GET toOutExamine/:id': step('同意出库'),
  'POST toOutEeject': step('驳回出库'),
  'POST updateCarStateById': step('修改状态'),
  'POST carFrozenStatus': step('冻结车辆'),
  'POST carThawStatus': step('解冻车辆'),
  'POST updateFinanceCar': step('设置金融车'),
  'POST getAgeInfo': step('修改库龄'),
  'POST deleteCar': step('删除车辆'),
  'POST carBack': step('车辆回库'),
  'POST carRecover': step('恢复车辆'),
})
note('/carInfo', { 'POST getCarStateById': step('特殊出库') })
note('/carImg', { 'POST getCsCarImgByMany': step('图片采集') })

/** Cars that were there before anybody kept a log have been entered all the same. */
function logOf(car: Car) {
  const lines = carLog.rows.filter(({ carId }) => carId === car.id)
  const isWhole = lines.some(({ operationTypeName }) => operationTypeName === '录车')
  const entry = { operationBy: car.linkMan, operationTypeName: '录车', operationDate: car.createdAt }
  return isWhole ? lines : [...lines, entry]
}

serve('/dailyLog', {
  'POST dailyLogMany': (ask) => {
    const car = cars.find(ask.body.generalParam)
    return car && isParty(ask.user, car) ? logOf(car) : logOf(found(cars, ask, 'generalParam'))
  },
})
