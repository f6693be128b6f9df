/*
 * Declares the calls that list, read, create, change, freeze and release cars under a finance
 * company's control. A record usually comes from the paged list or by id, is edited as a
 * `ControlEntry`, and goes back through one of two saving calls that share the field list `FORM`.
 * The calls that change a record cut the car down to named fields before posting, so callers can
 * hand over a whole record.
 */
import { pick } from '@/common/pick'
import { type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null | undefined

export interface FinanceCompany {
  id: string | null
  companyName: string
}
export const getCsFinanceCompanyByMarket = post<{ marketId: string }, FinanceCompany[]>(
  '/financeCompany/getCsFinanceCompanyByMarket',
)

/** A car in stock that a finance company keeps under control. */
export interface ControlledCar {
  id: string
  marketId: Text
  marketName: Text
  merchantId: Text
  merchantName: Text
  financeCompanyId: Text
  financeCompanyName: Text
  carId: string
  vin: string
  brandName: Text
  seriesName: Text
  styleName: Text
  licensePlate: Text
  /** "0" for good, "1" for a period. */
  controlType: string
  startDate: Text
  endDate: Text
  /** Both in ten thousand yuan, as typed. */
  vehicleValue: Text
  loanLimit: Text
  remarks: Text
  /** Joined by commas. */
  imgUrl: Text
  frozenStatus: string
  createTime: Text
  createBy?: Text
  sharePath?: Text
  inOutState?: Text
  inOutTime?: Text
  inOutAreaState?: Text
  inOutAreaTime?: Text
}
/**
 * Every key is required, so a filter that is not in use has to be passed explicitly, for example
 * as null.
 */
export type ControlQuery = Record<
  | 'marketId'
  | 'marketName'
  | 'merchantId'
  | 'merchantName'
  | 'vin'
  | 'frozenStatus'
  | 'startDate'
  | 'endDate'
  | 'financeCompanyId'
  | 'financeCompanyName',
  string | null
>
export const getFinanceCompanyCarByMany = post<ControlQuery & PageAsk, Paged<ControlledCar> | null>(
  '/financeCompany/getFinanceCompanyCarByMany',
)
const byId = post<{ id: string }, ControlledCar | null>('/financeCompany/getFinanceCompanyCarById')
export const getFinanceCompanyCarById = (id: string) => byId({ id })

/**
 * Each string packs several field names parted by spaces. Creating and changing both send this
 * list, so a new form field has to be named here as well as in `ControlledCar`; the type alone
 * does not put it into the request.
 */
const FORM = [
  'marketId merchantId financeCompanyId vin carId brandName seriesName styleName licensePlate controlType',
  'startDate endDate vehicleValue loanLimit remarks imgUrl',
] as const
type ControlEntry = Omit<ControlledCar, 'id' | 'frozenStatus' | 'createTime' | 'marketName' | 'merchantName'>
const create = post<object, null>('/financeCompany/getUpFinanceCompanyCar')
export const getUpFinanceCompanyCar = (car: ControlEntry) => create(pick(car, ...FORM))
const save = post<object, null>('/financeCompany/ggetUpFinanceCompanyCarById')
/**
 * The id goes in front of the shared fields, since it tells which record to change; creating sends
 * none.
 */
export const ggetUpFinanceCompanyCarById = (car: ControlEntry & { id: string }) => save(pick(car, 'id', ...FORM))

type Controlled = Pick<ControlledCar, 'id' | 'carId'>
const freeze = post<object, null>('/financeCompany/getCarFrozenStatus')
export const getCarFrozenStatus = (car: ControlledCar) => freeze(pick(car, 'id carId controlType startDate endDate'))
/**
 * Picks out the two ids by destructuring, because a caller may pass a full `ControlledCar`: its
 * vin or remarks then stay out of the body.
 */
const ofCar = (path: string) => {
  const send = post<Controlled, null>(path)
  return ({ id, carId }: Controlled) => send({ id, carId })
}
/** Thaws it. */
export const getBackCarFrozenStatus = ofCar('/financeCompany/getBackCarFrozenStatus')
/** Takes back a freeze that has yet to begin. */
export const getCancelCarFrozenStatus = ofCar('/financeCompany/getCancelCarFrozenStatus')
/** Deletes the record. */
export const getUnCarFrozenStatusById = ofCar('/financeCompany/getUnCarFrozenStatusById')
