import { STAYS } from '../records/arrivals'
import { stays } from '../records/gates'
import { refuse, serve } from '../serve'
import { json } from './carEntry'

/** What the one who is inside now would pay. */
function stayOf(marketId: unknown, field: 'plateNumber' | 'openId', value: unknown) {
  const stay = stays.rows.find((one) => one.marketId === marketId && one[field] === value && value && !one.leaveDate)
  const { enterDate, parkFee } = stay ?? refuse('暂无出入场记录')
  return { enterDate, parkFee }
}
serve('/payment', {
  'POST collectPlate': ({ body }) => stayOf(body.marketId, 'plateNumber', body.currentPlateNumber),
  'POST collectNoPlate': ({ body }) => stayOf(body.marketId, 'openId', body.openId),
  'POST unpaidBlockEntry': ({ body }) => {
    const { owed, ...stay } = STAYS[body.currentPlateNumber] ?? {}
    return owed ? json({ code: 500, message: '该车辆有未缴停车费', result: stay }) : 'amount' in stay ? stay : null
  },
})
