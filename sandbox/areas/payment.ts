import { STAYS } from '../records/arrivals'
import { type Car, cars } from '../records/cars'
import { refuse, serve } from '../serve'
import { json } from './carEntry'

const inside = (plate: string) => cars.rows.find((car) => car.currentPlateNumber === plate && car.inOutState === '0')
serve('/payment', {
  'POST collectPlate': ({ body }) => {
    const car: Car = inside(body.currentPlateNumber) ?? refuse('暂无出入场记录')
    return { enterDate: car.inOutTime, parkFee: 15 }
  },
  'POST unpaidBlockEntry': ({ body }) => {
    const { owed, ...stay } = STAYS[body.currentPlateNumber] ?? {}
    return owed ? json({ code: 500, message: '该车辆有未缴停车费', result: stay }) : 'amount' in stay ? stay : null
  },
})
