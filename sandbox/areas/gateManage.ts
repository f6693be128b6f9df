import { cars } from '../records/cars'
import { page, reply, serve } from '../serve'

serve('/gateManage', {
  'POST notAccessed': () => visits().length,
  'POST selectAbnormalByMany': ({ body }) => page(visits(), body),
  'POST selectAbnormalWeekByMany': () => visits(),
  'POST visitAbnormal': reply(),
})
/** Cars that drove out without leave. */
const visits = () =>
  cars.rows
    .filter(({ marketId, state, inOutState }) => marketId === '671' && state === '1' && inOutState === '1')
    .slice(0, 2)
    .map(({ id, currentPlateNumber, inOutTime, merchantName }) => ({
      id,
      plateNumber: currentPlateNumber,
      outTime: inOutTime,
      merchantName,
      abnormalName: '未审批出场',
    }))
