import { happening } from '../happenings'
import { now } from '../make'
import { type Stay, stayOf, stays } from '../records/gates'
import { refuse, serve } from '../serve'
import { json } from './carEntry'

/** What the one who is inside now would pay. */
function feeOf(stay: Stay | undefined) {
  const { enterDate, parkFee } = stay ?? refuse('暂无出入场记录')
  return { enterDate, parkFee }
}
serve('/payment', {
  'POST collectPlate': ({ body }) => feeOf(stayOf(body.marketId, body.currentPlateNumber)),
  'POST collectNoPlate': ({ body }) =>
    feeOf(stays.rows.find(({ marketId, openId }) => openId && openId === body.openId && marketId === body.marketId)),
  'POST unpaidBlockEntry': ({ body }) => {
    const stay = stayOf(body.marketId, body.currentPlateNumber)
    if (!stay) return null
    const result = { inTime: stay.enterDate, amount: stay.parkFee }
    return stay.owed ? json({ code: 500, message: '该车辆有未缴停车费', result }) : result
  },
})
happening('parkingPaid', {
  title: '停车场：欠费已缴',
  among: () => stays.rows.filter(({ owed, leaveDate }) => owed && !leaveDate),
  text: ({ plateNumber, parkFee }) => `${plateNumber} ${parkFee}元`,
  act: (stay) => (stay.leaveDate = now()),
})
