import { toKilometres } from '@/api/carEntry'
import { nameOf } from '@/common/codes'
import { moneyText } from '@/common/money'
import type { InfoRow } from '@/components/InfoRows.vue'
import { showImg } from '@/pictures/pictures'
import { carNameFun } from '@/shared/car/carRules'

import { AIR_INTAKES, BASICLIST, NATURES, PAPERS } from './basicFields'

type Part = Record<string, string | number | null | undefined>
const text = (value: unknown) => (value === null || value === undefined ? '' : String(value))

/** How the report writes what the record holds in another way. */
const SHOWN: Record<string, (car: Part) => string> = {
  seriesName: carNameFun,
  vehicleLocationCity: (car) => `${text(car.vehicleLocationProvince)}${text(car.vehicleLocationCity)}`,
  vehicleOwnershipCity: (car) => `${text(car.vehicleOwnershipProvince)}${text(car.vehicleOwnershipCity)}`,
  licensedAt: ({ licensedAt }) => text(licensedAt).slice(0, 7),
  mileage: ({ mileage }) => toKilometres(mileage),
  onlinePriceCents: ({ onlinePriceCents: price }) => (price ? `${price}万元` : ''),
  natureName: ({ nature }) => nameOf(NATURES, nature) ?? '未知',
  airIntakeModeName: ({ airIntakeMode }) => nameOf(AIR_INTAKES, airIntakeMode) ?? '未知',
  goodsPrice: ({ goodsPrice }) => (goodsPrice ? moneyText(goodsPrice) : ''),
}
const PICTURES: Record<string, string> = {
  vinImg: 'drivingLicenseUrl',
  registrationCertificate: 'registrationCertificate',
}
/** What a text is made from, where the field has another name. */
const FROM: Record<string, string> = { ...PICTURES, natureName: 'nature', airIntakeModeName: 'airIntakeMode' }

/** What is told of the car: whatever its inspection asked for, else all that is known; VIN and model in any case. */
export const basicRows = (car: Part, asked?: readonly string[]): InfoRow[] =>
  BASICLIST.filter(
    ([name, sign], index) => index < 2 || (asked ? asked.includes(name) : text(car[FROM[sign] ?? sign])),
  ).map(([label, sign]) => {
    const picture = PICTURES[sign]
    if (!picture) return { label, value: SHOWN[sign]?.(car) ?? text(car[sign]) }
    const address = text(car[picture])
    return address ? { label, value: '查看照片', tap: () => showImg(address) } : { label, value: '' }
  })

const isYesOrNo = (key: string) => !key.endsWith('Date') && key !== 'transferNum'
/** The papers that the inspection asked for. */
export const documentRows = (papers: Part): InfoRow[] =>
  Object.entries(PAPERS)
    .filter(([key]) => text(papers[key]))
    .map(([key, label]) => {
      const value = text(papers[key])
      const told = value === '1' ? '有' : '无'
      return { label, value: isYesOrNo(key) ? told : value }
    })
