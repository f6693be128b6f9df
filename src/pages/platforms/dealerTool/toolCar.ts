import { deleteFengCheCar, getFengCheCarInfo, type ToolCar, updateFengCheImg } from '@/api/souche'
import { getYMDHMS } from '@/common/dates'
import { COLORS, EMISSIONS, FUELS, INNER_COLORS, PICTURES } from '@/common/toolCodes'
import type { Action } from '@/composables/useActions'
import { isThere } from '@/composables/useOnce'
import { goWindow } from '@/frame'
import { qx } from '@/session/power'
import { exteriorColorList, interiorColorList } from '@/shared/car/cars'

type Code = string | number | null
/** What the tool itself tells of a car. Any part may be missing. */
export interface ToolData {
  baseCarInfo?: {
    name?: { seriesName?: string; modelName?: string }
    color?: Code
    innerColor?: Code
    useType?: string | null
    annualExpiresDate?: Code
    productionDate?: Code
    plateNumber?: string | null
    carDetailForDisplay?: string | null
  } | null
  carLicenseInfo?: { jiaoqiangdaoqiri?: Code; transferTotal?: Code } | null
  carModelParam?: {
    carBody?: string | null
    fuelType?: string | null
    engineVolumeLiter?: Code
    emissionStandard?: string | null
  } | null
  carPriceInfo?: { newPrice?: Code } | null
}
function parsed<T>(text: string | null | undefined, none: T): T {
  try {
    return (text && (JSON.parse(text) as T | null)) || none
  } catch {
    return none
  }
}
export const toolData = ({ carInfo }: Pick<ToolCar, 'carInfo'>) => parsed<ToolData>(carInfo, {})
/** The addresses of its pictures of one kind. */
export const toolPictures = ({ imgInfo }: Pick<ToolCar, 'imgInfo'>, kind: keyof typeof PICTURES) =>
  parsed<{ businessType?: string; pictureBig?: string }[]>(imgInfo, []).flatMap(({ businessType, pictureBig }) =>
    businessType === PICTURES[kind] && pictureBig ? pictureBig : [],
  )

export const dayOf = (time: Code | undefined, length = 10) => (time ? getYMDHMS(time).slice(0, length) : '')
const isGiven = (value: unknown) => value !== null && value !== undefined && value !== '' && value !== 0
export const colorOf = (code: Code | undefined) => COLORS[isGiven(code) ? String(code) : '16'] ?? ''

// Into the words of our own records.
const USES: Record<string, string> = {
  w3QHRCNOOP_option_value_qsKu2emf50: '0',
  w3QHRCNOOP_option_value_aOsF7qW0yM: '1',
  w3QHRCNOOP_option_value_d6wR8ze6R5: '5',
  w3QHRCNOOP_option_value_LB4eadZOaz: '3',
  w3QHRCNOOP_option_value_yrwnJtnCDs: '4',
}
const BODIES: Record<string, string> = {
  CS48KMJ4E7_option_value_NFs1JTfIVX: 'MPV',
  CS48KMJ4E7_option_value_q4OGfFJ36d: 'suv',
}
const OWN_FUELS: Record<string, string> = {
  插电式混合动力: '插电混动',
  纯电动: '电动',
  '汽油+48V轻混系统': '轻混',
  // Left to the user.
  氢燃料电池: '',
}
interface Color {
  name: string
  type: string
}
function colorIn(list: readonly Color[], name: string | undefined, other: string): Color {
  const found = list.filter((color) => color.name === name)
  return found.length === 1 ? found[0]! : { name: '其他', type: other }
}

/** How the record of a car from the tool begins. */
const START = {
  id: null as string | null,
  nameplateUrl: '',
  brandType: '1',
  isCarType: '1',
  manufactureDate: '',
  marketName: '',
  marketId: '',
  coverUrl: '',
  vin: '',
  merchantName: '',
  relationId: '',
  brandName: '',
  brandId: '',
  seriesName: '',
  seriesId: '',
  carType: '',
  styleName: '',
  styleId: '',
  licensedAt: '',
  currentPlateNumber: '',
  forceInsuranceDate: '',
  licenseInfo: 'licensed',
  nature: '1',
  mileage: '' as string | number,
  onlinePriceCents: '' as string | number,
  isFaceToFace: '1',
  exteriorColorName: '',
  exteriorColor: '',
  interiorColorName: '',
  interiorColor: '',
  isTurboCharger: '1',
  emissionStandard: '',
  sellingPoint: '',
  linkMan: '',
  linkPhone: '',
  identityInUrl: '',
  fuelType: '',
  isRegularMaintenance: 1,
  validateDate: '',
  isValidate: 1,
  newCarGuidePriceCents: '' as string | number,
  brightPointsConfig: '',
  drivingLicenseUrl: '',
  licensedAtType: '1',
  isWholesaleSale: '0',
  wholesalePlace: '0',
  isWholesaleTransfer: '0',
  wholesalePrice: '',
  appraisalPrice: '',
  carryPassenger: '',
  seriesType: '',
  fuelFormType: '',
  intakeFormType: '',
  contactType: '0',
  engineNumber: '',
  vehicleType: null as string | null,
  drivingLicenseAddress: null as string | null,
  bindAreaId: null as string | null,
  areaName: null as string | null,
  fengcheCarId: null as string | null,
  firstTesting: '',
  fengchePdfUrl: '',
}
export type StockEntry = typeof START

const TESTED: Record<string, string> = { 0: '2', 1: '3' }
/** A stock record as far as the tool knows the car. The model must be chosen anew: the tool has no ids of ours. */
export function stockEntry(car: ToolCar): StockEntry {
  const { baseCarInfo, carLicenseInfo, carModelParam, carPriceInfo } = toolData(car)
  const record = { ...START }
  const set = (fields: Partial<StockEntry>, when: unknown = true) => {
    if (isGiven(when)) Object.assign(record, fields)
  }
  const { brandName, seriesName, styleName, licensedAt, marketId, merchantId, vin, fengcheCarId, reportPdfUrl } = car
  set({
    brandName: brandName ?? '',
    seriesName: seriesName ?? '',
    styleName: styleName ?? '',
    licensedAt: licensedAt ?? '',
    marketId: marketId ?? '',
    relationId: merchantId ?? '',
    vin: vin ?? '',
    mileage: car.mileage ?? '',
    onlinePriceCents: car.onlinePriceCents ?? '',
    fengcheCarId,
    firstTesting: TESTED[car.detectionStatus ?? ''] ?? '',
    fengchePdfUrl: reportPdfUrl ?? '',
    coverUrl: toolPictures(car, 'car').join(),
  })
  const outside = colorIn(exteriorColorList, COLORS[String(car.color)], '#3BFAFA')
  set({ exteriorColorName: outside.name, exteriorColor: outside.type }, car.color)
  const inside = colorIn(interiorColorList, INNER_COLORS[String(baseCarInfo?.innerColor)], 'rgb(59, 250, 250)')
  set({ interiorColorName: inside.name, interiorColor: inside.type }, baseCarInfo?.innerColor)
  set({ carType: BODIES[carModelParam?.carBody ?? ''] ?? '其他' }, carModelParam?.carBody)
  const emission = EMISSIONS[carModelParam?.emissionStandard ?? ''] ?? ''
  set({ emissionStandard: emission }, emission)
  const fuel = FUELS[carModelParam?.fuelType ?? ''] ?? ''
  set({ fuelType: OWN_FUELS[fuel] ?? fuel })
  if (baseCarInfo) {
    const { plateNumber, useType, carDetailForDisplay, productionDate, annualExpiresDate } = baseCarInfo
    set(plateNumber ? { currentPlateNumber: plateNumber } : { licenseInfo: 'unlicensed' })
    set({ nature: USES[useType ?? ''] ?? '1', sellingPoint: carDetailForDisplay ?? '' })
    set({ manufactureDate: dayOf(productionDate), validateDate: dayOf(annualExpiresDate, 7) })
  }
  set({ forceInsuranceDate: dayOf(carLicenseInfo?.jiaoqiangdaoqiri) })
  set({ newCarGuidePriceCents: carPriceInfo?.newPrice ?? '' })
  return record
}

const isWaiting = ({ state }: ToolCar) => state === '0'
/** For the list and the detail of such a car; both hear of its entry by themselves. */
export const toolCarActions = (deleted: Partial<Action<ToolCar>>): Action<ToolCar>[] => [
  {
    text: '删除车辆',
    question: () => ({ title: '删除车辆', text: '您确定删除该车辆嘛？', yes: '是', no: '否' }),
    run: ({ id, fengcheCarId }) => deleteFengCheCar({ id, fengcheCarId }),
    trace: ({ id }) => isThere(getFengCheCarInfo({ id })),
    refused: 'close',
    ...deleted,
  },
  { text: '更新图片', when: isWaiting, run: updateFengCheImg },
  {
    text: '申请入库',
    main: true,
    who: () => qx('addCar'),
    when: isWaiting,
    run: ({ id }) => goWindow('/pages/windmill/upDataFengCar', { id }),
  },
]
