import { newId } from '../make'
import { cars } from '../records/cars'
import { refuse, serve, told } from '../serve'

// Where else a car is offered.
serve('/xianyu', {
  'POST addXianYuCar': ({ body }) => {
    for (const id of body.ids) Object.assign(cars.find(id) ?? refuse('车辆不存在'), { xianYuId: newId() })
    return told('上架成功')
  },
  'POST downShelfXianYu': ({ body }) => {
    const car = cars.rows.find(({ xianYuId }) => xianYuId && xianYuId === body.id) ?? refuse('车辆不存在')
    car.xianYuId = null
    return told('下架成功')
  },
})
