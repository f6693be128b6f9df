import { cars } from '../records/cars'
import { releaseCar } from '../records/loans'
import { holds, serve, step } from '../serve'

serve('/pledge', {
  'POST getCarById': step(
    cars,
    { pledgeState: ['1', '0'] },
    {
      by: 'carId',
      who: holds('pledgeOrder:release'),
      message: '解押成功',
      then: ({ id }) => releaseCar(id),
    },
  ),
})
