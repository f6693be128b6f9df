import { get, post } from '@/server/request'

export interface Brand {
  brandId: number | string
  brandName: string
  [field: string]: unknown
}
/** The brands under one initial letter. */
export interface BrandGroup {
  letters: string
  dataArray: Brand[]
}
export interface BrandLists {
  /** Every brand. */
  letters: BrandGroup[]
  /** The much-wanted ones. */
  top?: BrandGroup[]
}
export interface Series {
  name: string
  sname: string
  sid: string | number
  [field: string]: unknown
}
export interface Style {
  yname: string
  name: string
  id: string | number
  manufacturerPrice?: string | number | null
  [field: string]: unknown
}
/** What the analysis of a VIN takes a car for. */
export interface CarModel {
  brandName: string
  brandId: string | number
  seriesName: string
  seriesId: string | number
  styleName: string
  styleId: string | number
}

/** What a brand picker answers. A level is null when all of it was taken; so are those below. */
export type CarChoice = { [Field in keyof CarModel]: CarModel[Field] | null } & {
  /** "1" passenger cars, "2" commercial vehicles. */
  brandType: '1' | '2'
}

const brands = post<{ brandName: string | null }, BrandGroup[]>('/car/selectBrandByLetters')
export const getBrand = (brandName: string | null = null) => brands({ brandName })

/** The series of a brand; `brandId` holds the brand's name. */
export const getSystem = post<{ brandId: string }, Series[]>('/carAudi/selectByBrandId')
/** The styles of a series, by the id of the series. */
export const getVehicles = post<{ audiId: string | number }, Style[]>('/carType/selectByAudiId')

const riding = post<{ brandName: string }, BrandLists>('/car/selectRidingByLetters')
export const getRidingBrand = () => riding({ brandName: '' })
const commercial = post<{ brandName: string }, BrandLists>('/car/selectCommercialByLetters')
export const getCommercial = () => commercial({ brandName: '' })
export const getCommercialSystem = get<{ seriesName: string; seriesId: string | number }[], [brandId: string | number]>(
  '/car/selectSeriesByCommercial',
)

/** The same three levels in the catalogue of the valuation service, with ids of its own. */
const valued = post<{ brandName: string }, BrandLists>('/car/getJzgBrandByLetters')
export const getJzgBrandByLetters = () => valued({ brandName: '' })
export const getJzgSeriesByBrandId = post<{ brandId: string }, Series[]>('/carAudi/getJzgSeriesByBrandId')
export const getJzgStyleBySeriesId = post<{ audiId: string | number }, Style[]>('/carType/getJzgStyleBySeriesId')

/** What a style says of every car that is one. */
export interface ModelData {
  bodyStructure?: string | null
  /** The gearbox. */
  abbreviation?: string | null
  fuelForm?: string | null
  environmentalProtection?: string | null
  /** "T", "L" or "KW". */
  intakeForm?: string | null
  displacementL?: string | number | null
  newCarGuidePriceCents?: string | number | null
  carryPassenger?: string | null
  seriesType?: string | null
  fuelFormType?: string | null
  intakeFormType?: string | null
}
const styleData = post<{ typeId: string | number }, ModelData | null>('/carType/selectTypeDataByType')
export const carTypeSelectTypeDataByType = (typeId: string | number) => styleData({ typeId })

export const getAnalysisByVin = post<{ vin: string; marketId: string }, CarModel[]>('/car/getAnalysisByVin')

/** How cars are driven, by name. */
export const getDrivingModel = get<string[] | null, []>('/carType/getDrivingModel')
