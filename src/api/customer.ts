import { type PageAsk, type Paged, post } from '@/server/request'

// The older records of customers.

type Text = string | null

export interface OlderCar {
  brand: Text
  brandName: Text
  cars: Text
  /** The series. */
  carsName: Text
  model: Text
  modelName: Text
}

export const SERVICES = [
  ['isTesting', '检测'],
  ['isExtendedWarranty', '延保'],
  ['isInsurance', '保险'],
  ['isLoan', '贷款'],
  ['isReorganizeOutfit', '美容整备'],
  ['isMaintenance', '维修保养'],
  ['isRefit', '改装'],
  ['isTransfer', '过户'],
  ['isYearlyInspection', '年检'],
  ['isRescue', '救援'],
  ['isShoppingGuide', '导购'],
  ['isMember', '会员'],
] as const
type Service = (typeof SERVICES)[number][0]

interface OlderCustomer {
  id?: string
  cuName: string
  cuPhone: string
  /** "1" a man, "2" a woman. */
  cuSex: string
  cuProvince: string
  cuCity: string
  cuSource: string
  cuStatus: string
  /** As typed; in ten thousand kilometres. */
  mileage: string | number | null
  /** In ten thousand yuan. */
  minPrice: string | number | null
  maxPrice: string | number | null
  remark: string
  marketId: Text
  marketName: Text
  merchantId: Text
  merchantName: Text
  state?: string
}
export type OlderBuyer = OlderCustomer & Record<Service, string>
export interface OlderSeller extends OlderCustomer {
  color: string
  registrationTime: string
}

interface Listed {
  id: string
  createDate: string
  isHasFollowUp?: boolean | null
}
export type ListedBuyer = OlderBuyer & Listed & { customerCar?: OlderCar[] | null }
export type ListedSeller = OlderSeller & Listed & { customerCar?: OlderCar | null }

export interface OlderQuery {
  cuSource: string
  state: string
  orderStr: string
}
export const customerBuyCarList = post<OlderQuery & PageAsk, Paged<ListedBuyer>>('/customer/customerBuyList')
export const customerSellList = post<OlderQuery & PageAsk, Paged<ListedSeller>>('/customer/customerSellList')

const figure = (text: unknown) => {
  const number = parseFloat(String(text ?? ''))
  return Number.isNaN(number) ? null : number
}
const SHARED =
  'cuSource cuStatus cuProvince cuCity cuPhone cuSex mileage minPrice maxPrice remark marketId marketName merchantId merchantName cuName'.split(
    ' ',
  )
/** What the server stores of a record: figures as numbers. */
const sent = (record: OlderCustomer, more: readonly string[], state: string | undefined) => ({
  ...(record.id && { id: record.id }),
  ...Object.fromEntries([...SHARED, ...more].map((name) => [name, record[name as keyof OlderCustomer] ?? null])),
  mileage: figure(record.mileage),
  minPrice: figure(record.minPrice),
  maxPrice: figure(record.maxPrice),
  state,
})
const buyer = (record: OlderBuyer, state = record.state) =>
  sent(
    record,
    SERVICES.map(([flag]) => flag),
    state,
  )
const seller = (record: OlderSeller, state = record.state) => sent(record, ['color', 'registrationTime'], state)

const addBuyer = post<object, null>('/customer/customerBuyAdd')
const addSeller = post<object, null>('/customer/customerSellAdd')
const changeBuyer = post<object, null>('/customer/customerBuyModify')
const changeSeller = post<object, null>('/customer/customerSellModify')
export const customerCustomerBuyAdd = (customer: OlderBuyer, customerCars: OlderCar[]) =>
  addBuyer({ customerBuy: buyer(customer, '0'), customerCars })
export const customerSellAdd = (customer: OlderSeller, customerCar: OlderCar) =>
  addSeller({ customerSell: seller(customer, '0'), customerCar })
export const customerBuyModify = (customer: OlderBuyer, customerCars: OlderCar[]) =>
  changeBuyer({ customerBuy: buyer(customer), customerCars })
export const customerSellModify = (customer: OlderSeller, customerCar: OlderCar) =>
  changeSeller({ customerSell: seller(customer), customerCar })

export const customerBuyInfo = post<
  { id: string },
  { customerBuy: OlderBuyer; customerCars: OlderCar[] | null } | null
>('/customer/customerBuyInfo')
export const customerSellInfo = post<
  { id: string },
  { customerSell: OlderSeller; customerCar: OlderCar | null } | null
>('/customer/customerSellInfo')

export interface OlderFollowUp {
  username: Text
  createDate: string
  imgPath: Text
  info: Text
}
/** `cuType`: "1" of a buyer, "2" of a seller. */
export const customerTracking = post<
  { cuType: string; customerId: string; state: string; customerTracking: { info: string; imgPath: string } },
  null
>('/customer/customerTracking')
export const customerTrackingList = post<{ cuType: number; customerId: string }, OlderFollowUp[] | null>(
  '/customer/customerTrackingList',
)
