/** One stock car as the app enters and changes it. Codes are texts; `@/shared/car/carCodes` names them. */
type Text = string | null
/** As it was typed, or as the server gives it. */
type Amount = string | number | null

const text = '' as Text
const none = null as Text
const amount = '' as Amount

/** The record with which a car is begun. Pages work on copies. */
export const CARDATAS = {
  id: none,
  marketId: text,
  marketName: text,
  /** The merchant that owns it. */
  relationId: text,
  merchantName: text,
  /** The contract area where it is kept. */
  bindAreaId: none,
  areaName: none,
  /** "0" entered in full, "1" in the short way. */
  carRecordType: '0' as Text,

  vin: text,
  engineNumber: text,
  currentPlateNumber: text,
  /** "licensed" or "unlicensed". */
  licenseInfo: 'licensed' as Text,
  vehicleType: none,
  drivingLicenseUrl: text,
  drivingLicenseAddress: none,
  nameplateUrl: text,

  /** "1" used, "0" new, "2" entered against a licence quota. */
  isCarType: '1' as Text,
  brandType: '1' as Text,
  /** "0" operating. */
  nature: '1' as Text,
  /** "0" yes. */
  isTestDrive: '1' as Text,
  licensedAt: text,
  /** "1" to the day, "0" to the month. */
  licensedAtType: '1' as Text,
  manufactureDate: text,
  forceInsuranceDate: text,
  validateDate: text,
  /** "0" given. The number is what older records hold. */
  isValidate: 1 as Amount,
  /** "0" yes. */
  isRegularMaintenance: 1 as Amount,
  mileage: amount,

  brandName: text,
  brandId: text,
  seriesName: text,
  seriesId: text,
  styleName: text,
  styleId: text,
  carType: text,
  fuelType: text,
  emissionStandard: text,
  /** "0" turbocharged, "1" not, "2" electric; the unit of the displacement too. */
  isTurboCharger: '1' as Text,
  carryPassenger: text,
  seriesType: text,
  fuelFormType: text,
  intakeFormType: text,
  newCarGuidePriceCents: amount,

  // Prices stand in units of ten thousand yuan.
  onlinePriceCents: amount,
  isFaceToFace: '1' as Text,
  appraisalPrice: amount,
  isWholesaleSale: '0' as Text,
  /** "0" everywhere, "1" within the market. */
  wholesalePlace: '0' as Text,
  /** "0" included. */
  isWholesaleTransfer: '0' as Text,
  wholesalePrice: amount,

  exteriorColor: text,
  exteriorColorName: text,
  interiorColor: text,
  interiorColorName: text,
  brightPointsConfig: text,
  sellingPoint: text,

  contactType: '0' as Text,
  linkMan: text,
  linkPhone: text,
  /** Taken at the entry, as evidence. */
  identityInUrl: text,

  /** Pictures beside the fixed views. The server gets all of them here, in one text. */
  coverUrl: [] as string[],
  leftFrontDegreesPic: none,
  rightFrontImg: none,
  frontImg: none,
  leftRearImg: none,
  rightRearImg: none,
  rearImg: none,
  frontRowImg: none,
  rearRowImg: none,
  dashboardPic: none,

  testingCompany: none,
  testAssay: none,
  pcReportUrl: none,
  // What follows stays in the app.
  testingCompanyName: none,
  testingAssayName: none,
  /** Of the report: 0 PDF, 1 picture, 2 link. */
  curTypeIndex: null as number | null,
  /** 1 for a new-energy car: eight characters on the plate, no displacement. */
  plateState: 0,
  /** The five characters of a temporary plate. */
  unpaidText: text,
}

/** Set on the way. */
interface Later {
  displacement?: Amount
  transmission?: Text
  transferNum?: Amount
  orderSn?: Text
  areaId?: Text
  dealerId?: Text
  /** How the market's review of its offer stands: "0" waits. */
  wholesaleSaleVerifyStatus?: Text
}
export type CarRecord = typeof CARDATAS & Later
