import { cars } from '../records/cars'
import { found, refuse, serve, told } from '../serve'

serve('/finance', {
  'POST applyOut': (ask) => {
    const car = found(cars, ask, 'carId')
    if (car.financeCar !== '1') refuse('该车不是金融车')
    return told('申请成功')
  },
})
