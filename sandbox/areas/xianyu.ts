import { newId } from '../make'
import { type Car, cars } from '../records/cars'
import { type Ask, inScope, movers, refuse, serve, told } from '../serve'

/** A car is offered elsewhere by its own people only. */
const own = ({ user }: Ask, car: Car | undefined) =>
  car && movers(user) && inScope(user, car) ? car : refuse(car ? '您没有权限进行此操作' : '车辆不存在')

// Where else a car is offered.
serve('/xianyu', {
  'POST addXianYuCar': (ask) => {
    const ids: string[] = ask.body.ids
    const offered = ids.map((id) => own(ask, cars.find(id)))
    for (const car of offered) car.xianYuId = newId()
    return told('上架成功')
  },
  'POST downShelfXianYu': (ask) => {
    const { id } = ask.body
    own(ask, id && cars.rows.find(({ xianYuId }) => xianYuId === id)).xianYuId = null
    return told('下架成功')
  },
})
