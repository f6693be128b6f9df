import { logged } from '../records/carLog'
import { cars } from '../records/cars'
import { conditionOf } from '../records/merchants'
import { change, found, type Handler, refuse, serve, told } from '../serve'

// The outside car portal.

/** The car as the portal has it, with what lets its pictures in. The first car on shelf has been there before. */
const atPortal: Handler = (ask) => {
  const car = found(cars, ask)
  const wasThere = car === cars.rows.find(({ state }) => state === '1')
  const views = Array.from({ length: wasThere ? 12 : 0 }, (_, view) => `/host/portal/${car.id}-${view + 1}.jpg`)
  return { autohomeImgUrl: views.join(), ...car, access_token: 'sandbox', key: 'sandbox', _appid: 'lanyu' }
}
const savePortal = change(cars, { message: '保存成功' })
const MISSING = { 'no account': '未绑定之家商户', 'no representative': '未创建之家销售代表' }
const publish: Handler = (ask) => {
  const car = found(cars, ask)
  const condition = conditionOf('portal', car.merchantId)
  if (condition) refuse(MISSING[condition])
  car.carSynchroState = '3'
  logged(ask.user, car.id, '同步之家')
  return told('操作成功')
}
const withdraw =
  (title: string): Handler =>
  (ask) => {
    const car = found(cars, ask)
    if (car.carSynchroState !== '3') refuse('车辆未上架之家')
    car.carSynchroState = null
    logged(ask.user, car.id, title)
    return told('操作成功')
  }
serve('/autohome', {
  'GET getSetCarShelf/:id': withdraw('下架之家'),
  'GET getSetsaled/:id': withdraw('已售之家'),
  'GET getAutoHomeInfo/:market/:id': atPortal,
  'GET getNetAutoHomeInfo/:market/:id': atPortal,
  // What comes empty belongs to the other channel.
  'POST getAutoHomeCar': (ask) => {
    const given = Object.entries(ask.body).filter(([, value]) => value !== null)
    return savePortal({ ...ask, body: Object.fromEntries(given) })
  },
  'GET getReleaseCar/:id/:channel/:sales': publish,
  'GET getEditCar/:id': publish,
})
