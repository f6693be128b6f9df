import { happening } from '../happenings'
import { type Car, cars } from '../records/cars'
import { gates, mayPass, passGate } from '../records/gates'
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

// The market's own gates open by themselves for cars with a card.
for (const [isInOut, name, title] of [
  ['0', 'carEnters', '道闸：车辆入场'],
  ['1', 'carLeaves', '道闸：车辆出场'],
] as const) {
  const gateOf = ({ marketId }: Car) =>
    gates.rows.find((gate) => gate.marketId === marketId && gate.kind === '1' && gate.isInOut === isInOut)!
  happening(name, {
    title,
    among: () => cars.rows.filter((car) => car.state !== '2' && mayPass(car, gateOf(car))),
    text: ({ currentPlateNumber, seriesName, merchantName }) => `${currentPlateNumber} ${seriesName} ${merchantName}`,
    act: (car) => passGate(car, gateOf(car)),
  })
}
