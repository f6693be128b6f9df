import { ruleToJiaoQiangByLicensedAt } from '@/common/dates'
import type { ReadField } from '@/pictures/reading'

/** What a vehicle licence says of a car. Only what was read is there. */
export interface LicenceFields {
  drivingLicenseUrl?: string
  engineNumber?: string
  vehicleType?: string
  drivingLicenseAddress?: string
  vin?: string
  currentPlateNumber?: string
  /** 1 for a new-energy car. */
  plateState?: number
  licensedAt?: string
  licensedAtType?: string
  forceInsuranceDate?: string
  nature?: string
}

/** No form shows them: with another car's licence nobody could see that they are still the former one's. */
export const NO_LICENCE = { drivingLicenseUrl: '', drivingLicenseAddress: '', engineNumber: '', vehicleType: '' }

const ANY = { path: 'drivingLicenseUrl', engineNumber: 'engineNumber', vehicleType: 'vehicleType' } as const

/** The reading of a vehicle licence as fields of a car. A new car takes neither plate nor dates from it. */
export function licenceFields(reading: ReadField[], isCarType: string | null): LicenceFields {
  const read = Object.fromEntries(reading.map(({ key, value }) => [key, value?.trim()]))
  const { addr, vin, currentPlateNumber: plate, regDate, nature } = read
  const fields: LicenceFields = {}
  for (const [key, field] of Object.entries(ANY)) if (read[key]) fields[field] = read[key]
  if (addr) fields.drivingLicenseAddress = addr
  if (vin) fields.vin = vin.toUpperCase()
  if (isCarType === '0') return fields
  if (plate && isCarType === '1')
    Object.assign(fields, { currentPlateNumber: plate, plateState: Number(plate.length === 8) })
  if (regDate)
    Object.assign(fields, {
      licensedAt: regDate,
      licensedAtType: regDate.length === 7 ? '0' : '1',
      forceInsuranceDate: ruleToJiaoQiangByLicensedAt(regDate.slice(0, 7)),
    })
  if (nature) fields.nature = nature === '营运' ? '0' : '1'
  return fields
}
