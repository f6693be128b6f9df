import { get, type PageAsk, type Paged, post } from '@/server/request'

/** One contact with a customer, and what came of it. */
export interface FollowUp {
  customerStatus: string
  communicationMethod: string
  followUpContent: string | null
  /** The next contact. */
  followUpTime: string | null
  createBy?: string | null
  createTime?: string | null
}

/** The car that a further demand is about, with what belongs to the demand. */
export type Demand = { brandName: string | null; seriesName: string | null; styleName: string | null } & Record<
  string,
  string | null
>
export const DEMAND_RECORDS = {
  sellCarDemand: 'csSellCarDemand',
  insureCarDemand: 'csInsureCarDemand',
  inspectCarDemand: 'csInspectCarDemand',
  /** The extended warranty. */
  insuranceCarDemand: 'csInsuranceCarDemand',
  maintainCarDemand: 'csMaintainCarDemand',
  transferCarDemand: 'csTransferCarDemand',
} as const
type Flag = keyof typeof DEMAND_RECORDS

/** Parking places that a customer wants in one area. */
export interface WantedArea {
  areaId: string
  areaName: string
  parkNumber: string | number
  name?: string
}

type Text = string | null
type Figure = string | number | null

/** Somebody who wants to buy a car, sell one, or rent parking places. Codes are in `customerCodes`. */
export interface Customer
  extends Partial<Record<Flag, Text>>, Partial<Record<(typeof DEMAND_RECORDS)[Flag], Demand | null>> {
  id: string
  marketId: string
  marketName?: Text
  merchantId?: Text
  /** Who keeps the customer; of a rental customer his own shop. */
  merchantName?: Text
  roleId?: Text
  userId?: Text
  customerName: Text
  customerGender?: Text
  customerPhone?: Text
  wechatNumber?: Text
  customerSource?: Figure
  customerStatus?: Text
  intendedGrade?: Figure
  communicationMethod?: Text
  followUpContent?: Text
  followUpTime?: Text
  followUpNumber?: number | null
  followLogArr?: FollowUp[] | null
  imgUrl?: Text
  createBy?: Text
  createTime?: Text
  // Buys.
  budgetMinPrice?: Figure
  budgetMaxPrice?: Figure
  intendedSeries?: Text
  vehicleAge?: Text
  intendedBodyType?: Text
  buyCarMethod?: Text
  // Sells.
  brandName?: Text
  seriesName?: Text
  styleName?: Text
  mileage?: Figure
  licensedAt?: Text
  exteriorColorName?: Text
  desireMinPrice?: Figure
  desireMaxPrice?: Figure
  // Rents.
  customerPosition?: Text
  contactAddress?: Text
  customerArea?: Figure
  customerPrice?: Figure
  expirationTime?: Text
  areaParkArr?: WantedArea[] | null
  areaNameArr?: Text
  areaParkNumberArr?: Text
}

export interface CustomerQuery {
  marketId: string | null
  merchantId?: string | null
  /** "" newest first, "1" latest follow-up, "2" latest change. */
  orderStr: string | null
  grade: string | null
  cuSource: string | null
  state: string | null
}

const listed = (path: string, ofMerchants = true) => {
  const ask = post<object, Paged<Customer> | null>(path)
  return ({ pageNum, pageSize, marketId, merchantId, orderStr, grade, cuSource, state }: CustomerQuery & PageAsk) =>
    ask({
      pageNum,
      pageSize,
      marketId,
      ...(ofMerchants && { merchantId: merchantId ?? null }),
      orderStr: orderStr ?? '',
      intendedGrade: grade,
      customerSource: cuSource,
      customerStatus: state,
    })
}
export const newCustomerBuyCarList = listed('/customers/getbuyCustomers')
export const newCustomerSellCustomers = listed('/customers/getSellCustomers')
export const newCustomerRentalCustomers = listed('/customers/getRentalCustomers', false)

/** These add. */
export const newCustomerCustomerBuyAdd = post<object, null>('/customers/upBuyCustomers')
export const newUpSellCustomers = post<object, null>('/customers/upSellCustomers')
export const newUpRentalCustomers = post<object, null>('/customers/upRentalCustomers')

type Id = [id: string]
export const getbuyCustomersById = get<Customer | null, Id>('/customers/getbuyCustomersById')
export const getSellCustomersById = get<Customer | null, Id>('/customers/getSellCustomersById')
export const getRentalCustomersById = get<Customer | null, Id>('/customers/getRentalCustomersById')

/** "1" changes who the customer is, "2" what he wants. */
export type CustomerEdit = { id: string; operationType: '1' | '2' } & Record<string, unknown>
export const upBuyCustomersById = post<CustomerEdit, null>('/customers/upBuyCustomersById')
export const upSellCustomersById = post<CustomerEdit, null>('/customers/upSellCustomersById')
export const upRentalCustomersById = post<CustomerEdit, null>('/customers/upRentalCustomersById')

/** These delete the customer. */
export const unBuyCarById = get<null, Id>('/customers/unBuyCarById')
export const unSellCarById = get<null, Id>('/customers/unSellCarById')
export const unRentalCustomersById = get<null, Id>('/customers/unRentalCustomersById')

type NewFollowUp = FollowUp & { orderId: string; followUpType: '1' }
/** Of a customer who buys. */
export const followUp = post<NewFollowUp, null>('/customers/followUp')
/** Of one who sells. */
export const followUpById = post<NewFollowUp, null>('/customers/followUpById')
export const followUpRentalCustomersById = post<NewFollowUp, null>('/customers/followUpRentalCustomersById')

interface NewOwner {
  id: string
  /** The customer's. */
  marketId: string | null
  roleId: string
  userId: string
}
/** These give the customer to another owner. */
export const shareBuyCarById = post<NewOwner, null>('/customers/shareBuyCarById')
export const shareSellCarById = post<NewOwner, null>('/customers/shareSellCarById')
export const shareRentalCustomersById = post<NewOwner, null>('/customers/shareRentalCustomersById')

type Push = { id: string; merchantId: string }
export const pushBuyCarById = post<Push, null>('/customers/pushBuyCarById')
export const pushSellCarById = post<Push, null>('/customers/pushSellCarById')

/** What a visitor of a merchant's shop asks for. */
export interface ServiceLead {
  marketId: string | null
  brandName: Text
  seriesName: Text
  styleName: Text
  contactPeople: string
  mobileNumber: string
  [field: string]: unknown
}
export const upEstimateCustomers = post<ServiceLead, unknown>('/customers/upEstimateCustomers')
export const upTestingCustomers = post<ServiceLead, unknown>('/customers/upTestingCustomers')
export const upTransferCustomers = post<ServiceLead, unknown>('/customers/upTransferCustomers')
export const upSaleCustomers = post<ServiceLead, unknown>('/customers/upSaleCustomers')
