import { pick } from '@/common/pick'
import { get, post } from '@/server/request'
import { getMarketIdGlo } from '@/session/power'

type Text = string | null

// Entering and changing a car.

const MODEL_AND_OWNER =
  'nameplateUrl brandType isCarType manufactureDate marketName marketId coverUrl vin merchantName relationId ' +
  'brandName brandId seriesName seriesId carType styleName styleId licensedAt currentPlateNumber forceInsuranceDate ' +
  'licenseInfo nature mileage onlinePriceCents isFaceToFace exteriorColorName exteriorColor interiorColorName ' +
  'interiorColor isTurboCharger emissionStandard sellingPoint linkMan linkPhone identityInUrl operationUrl areaName ' +
  'areaId transmission fuelType displacement isRegularMaintenance validateDate isValidate brightPointsConfig transferNum '
const QUOTA = 'indicatorsStatus indicatorsVerifyStatus '
const PRICES =
  'drivingLicenseUrl newCarGuidePriceCents isWholesaleSale wholesalePlace isWholesaleTransfer wholesalePrice ' +
  'appraisalPrice '
const MODEL_CODES = 'carryPassenger seriesType fuelFormType intakeFormType '
const PAPERS_AND_VIEWS =
  'contactType engineNumber vehicleType drivingLicenseAddress bindAreaId leftFrontDegreesPic dashboardPic ' +
  'carRecordType isTestDrive rightFrontImg frontImg leftRearImg rightRearImg rearImg frontRowImg rearRowImg'

const bodyOf = (car: { identityInUrl?: Text }, names: string) =>
  pick<Record<string, unknown>, string>({ ...car, operationUrl: car.identityInUrl }, names)
/** These fields are sent in any case, as null when they are empty. */
const orNull = (car: object, names: string) =>
  Object.fromEntries(names.split(' ').map((name) => [name, (car as Record<string, unknown>)[name] || null]))

const add = post<object, Text>('/car/upCarForApp')
/** Gives the new car's id. */
export const addCar = (car: { identityInUrl?: Text }) =>
  add({
    ...bodyOf(car, MODEL_AND_OWNER + QUOTA + PRICES + MODEL_CODES + PAPERS_AND_VIEWS),
    ...orNull(car, 'testingCompany testAssay pcReportUrl'),
    id: null,
  })
const update = post<object>('/car/unCarForAppById')
export const updateCar = (car: { id: Text; identityInUrl?: Text }) =>
  update({
    ...bodyOf(car, `id ${MODEL_AND_OWNER}${PRICES}${PAPERS_AND_VIEWS}`),
    ...orNull(car, 'leftFrontDegreesPic dashboardPic carRecordType'),
  })

// May it be entered?

interface VinQuestion {
  newVin: string
  /** What a stored car has. */
  oldVin?: string | null
  /** The user's own market when absent. */
  marketId?: string | null
}
const existing = post<Record<keyof VinQuestion, string>>('/car/verifyExistenceVin')
/** Code 200: the VIN is free in the market, or unchanged. */
export const verifyExistenceVin = ({ newVin, oldVin, marketId }: VinQuestion) =>
  existing({ newVin, oldVin: oldVin ?? '', marketId: getMarketIdGlo(marketId) })

/** Code -1 is a note, 500 a refusal; no answer: there is nothing to say. */
export const getMoneybagCarMsg = post<{ marketId: string; relationId: string }>('/car/getMoneybagCarMsg')

// Code 200: there is room for another car. The message may carry a notice.
export const carGetParkingLotApi = get<unknown, [merchantId: string]>('/car/getParkingLot')
export const carGetParkingLotApiByAreaId = get<unknown, [marketId: string, merchantId: string, areaId: string]>(
  '/car/getParking',
)
export const getIndicatorsLot = get<unknown, [merchantId: string]>('/car/getIndicatorsLot')

// To another merchant.

export interface Move {
  carId: string
  marketId: Text
  merchantId: Text
  toMerchantId: Text
  /** Free places of the new merchant. */
  numberCars: string | number | null
  operationUrl: Text
  remarksInfo: Text
  bindAreaId: Text
}
const move = post<Move & { operationType: 7; identityInUrl: Text }>('/dailyLog/relocationMany')
/** At once. */
export const relocationMany = (asked: Move) => move({ ...asked, operationType: 7, identityInUrl: asked.operationUrl })

export interface MoveRequest {
  id: string
  carTransferOrigMerchantId: Text
  carTransferMerchantId: Text
  carTransferAreaId: Text
  carTransferRemarks: Text
  operationUrl: Text
  identityInUrl: Text
}
/** The new merchant has to approve. */
export const getCarRelocation = post<MoveRequest>('/carInfo/getCarRelocation')
export const getPassCarRelocation = post<{ id: string }>('/carInfo/getPassCarRelocation')

/** What stands on a car's price tag. */
export interface LabelData {
  marketId: Text
  marketName: Text
  marketAddress: Text
  marketPhone: Text
  merchantId: Text
  merchantName: Text
  merchantPhone: Text
  merchantAddress: Text
  respoUserId: Text
  respoName: Text
  respoPhone: Text
  brandName: Text
  seriesName: Text
  styleName: Text
  /** Prices in ten thousand yuan, mileage in ten thousand kilometres. */
  onlinePriceCents: Text | number
  newCarGuidePriceCents: Text | number
  newCarGuidePrice?: Text | number
  mileage: Text | number
  displacement: Text
  isTurboCharger: Text
  fuelType: Text
  licensedAt: Text
  validateDate: Text
  forceInsuranceDate: Text
  vin: Text
  nature: Text | number
  brightPointsConfig: Text
  vehicleLength?: Text
  vehicleWidth?: Text
  vehicleHeight?: Text
  priceTagNumber?: Text
  /** Who has appraised the car. */
  personalName?: Text
  certificateNo?: Text
}
export const getLabelData = get<LabelData, [carId: string]>('/car/getLabelData')
/** Enters a car for its inspection only; gives its id. */
export const getTestCar = post<object, string>('/testCar/getTestCar')

// With the inspection that it is entered for.

const INSPECTED =
  'isCarType testAssay registrationCertificate marketName marketId merchantName relationId vin brandName brandId ' +
  'seriesName seriesId styleName styleId carType currentPlateNumber vehicleLocationProvince vehicleLocationCity ' +
  'vehicleOwnershipProvince vehicleOwnershipCity licensedAt licenseInfo dateEntry vehicleManu exteriorColorName ' +
  'exteriorColor interiorColorName interiorColor seatColorName seatColor carryPassenger engineNumber mileage ' +
  'onlinePriceCents nature airIntakeMode airIntakeModeName fuelType transmission gearNumber driveStyle ' +
  'emissionStandard isTurboCharger displacement bindAreaId areaName'
/** Stock records count mileage in ten thousand kilometres; inspectors read and type kilometres. */
const UNIT = 10_000
type Figure = string | number | null | undefined
export const toKilometres = (mileage: Figure) => (mileage ? String(Math.round(Number(mileage) * UNIT)) : '')
const inStockUnit = (kilometres: Figure) => (kilometres ? Number(kilometres) / UNIT : null)

interface InspectedCar {
  testAssay: string
  /** In kilometres. */
  mileage?: Figure
  goodsPrice?: string | number | null
}
export interface NewInspection {
  carId: string
  orderSn: string
  /** The order's id. */
  sKeyId: Text
}
const FIGURES = ['onlinePriceCents', 'carryPassenger', 'gearNumber']
const counted = ([name, value]: [string, unknown]) => [name, FIGURES.includes(name) && value ? Number(value) : value]
const inspectedBody = (car: InspectedCar, more: string) => ({
  ...Object.fromEntries(Object.entries(pick(car, `${INSPECTED} ${more}`)).map(counted)),
  mileage: inStockUnit(car.mileage),
})
const addInspected = post<object, NewInspection>('/car/addCarForInspectorApp')
/** The car and its order in one. `member` pays from the merchant's balance; a price is typed where the product has none. */
export const addCarForInspectorApp = (car: InspectedCar, member?: object) =>
  addInspected({
    ...inspectedBody(car, 'appraisalPrice'),
    testAssay: car.testAssay.trim(),
    ...member,
    goodsPrice: car.goodsPrice || null,
  })
const updateInspected = post<object>('/car/updateCarForInspectorApp')
/** `id` is the car. Without a price the order keeps its own. */
export const updateCarForInspectorApp = (car: InspectedCar & { id: string; orderSn: Text }) =>
  updateInspected({ ...inspectedBody(car, 'id orderSn'), goodsPrice: car.goodsPrice || null })
