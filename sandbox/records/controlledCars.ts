import type { ControlledCar } from '@/api/financeCompany'

import { dayAgo, daysAgo, hexId, today } from '../make'
import { table } from '../tables'
import { type Car, cars } from './cars'
import { hold, letGo } from './holders'
import { financeCompanies, ofCar } from './temporaryCars'

type Seed = Partial<ControlledCar> & Pick<ControlledCar, 'frozenStatus'>
const period = (from: number, to: number) => ({
  controlType: '1',
  startDate: `${dayAgo(from)} 00:00:00`,
  endDate: `${dayAgo(to)} 23:59:59`,
})
const SEEDS: Seed[] = [
  { frozenStatus: '1', vehicleValue: '18.6', loanLimit: '12', remarks: '随车钥匙两把' },
  { frozenStatus: '1', ...period(20, -40) },
  { frozenStatus: '2', ...period(-5, -60), loanLimit: '8.5' },
  { frozenStatus: '3' },
  { frozenStatus: '4', ...period(-2, -30) },
  { frozenStatus: '0', vehicleValue: '9.98' },
  { frozenStatus: '0', ...period(90, 3) },
]

/** A car under control cannot leave the market. */
export function control({ id, carId, financeCompanyId }: ControlledCar, held: boolean) {
  if (held) hold(carId!, 'company')
  else letGo(carId!, 'company')
  Object.assign(cars.find(carId) ?? {}, {
    frozenType: held ? '2' : null,
    financeCompanyCarId: held ? id : null,
    financeCompanyId: held ? financeCompanyId : null,
  })
}

export const ofStock = (car: Car) => ({
  ...ofCar(car),
  brandName: car.brandName,
  licensePlate: car.currentPlateNumber,
})

export const controlledCars = table<ControlledCar>('id', () => {
  // Of the market's smaller merchants, whose cars carry no loans.
  const free = cars.rows.filter(
    ({ marketId, state, frozenStatus, financeCar }) =>
      marketId === '671' && state === '1' && frozenStatus === '0' && financeCar === '0',
  )
  const byMerchant = [...new Set(free.map(({ relationId }) => relationId))].slice(2)
  const own = byMerchant.flatMap((merchant) => free.filter(({ relationId }) => relationId === merchant).slice(0, 2))
  // The numbers of two cars end alike.
  const [one, other] = own.slice(-2)
  if (one && other) one.vin = one.vin.slice(0, 11) + other.vin.slice(-6)
  return own.slice(0, SEEDS.length * 2).map((car, index) => {
    const company = financeCompanies[index % 3 ? 0 : 1]!
    const record: ControlledCar = {
      id: hexId('controlled car', index),
      ...ofStock(car),
      financeCompanyId: company.id,
      financeCompanyName: company.companyName,
      controlType: '0',
      startDate: '',
      endDate: '',
      vehicleValue: '',
      loanLimit: '',
      remarks: '',
      imgUrl: index % 2 ? '' : `/host/papers/licence-${car.id}.jpg,/host/papers/nameplate-${car.id}.jpg`,
      createTime: daysAgo(index * 3 + 1),
      createBy: '朱文静',
      ...SEEDS[index % SEEDS.length]!,
    }
    if (['1', '3'].includes(record.frozenStatus)) control(record, true)
    return record
  })
})

/** The days go by: a control begins, or its period is over. */
export function settleControls() {
  for (const record of controlledCars.rows) {
    const { frozenStatus, controlType, startDate, endDate } = record
    if (controlType !== '1') continue
    if (frozenStatus === '2' && startDate!.slice(0, 10) <= today()) freeze(record)
    if (record.frozenStatus === '1' && endDate!.slice(0, 10) < today()) {
      record.frozenStatus = '0'
      control(record, false)
    }
  }
  return controlledCars
}

/** At once, or from its first day on. */
export function freeze(record: ControlledCar) {
  const waits = record.controlType === '1' && record.startDate!.slice(0, 10) > today()
  record.frozenStatus = waits ? '2' : '1'
  if (!waits) control(record, true)
}
