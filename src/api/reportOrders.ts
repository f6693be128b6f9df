import { get, type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** An edition of a report that can be bought. */
export interface ReportEdition {
  goodsId: string
  goodsName: string
  /** In yuan. */
  goodsPrice?: number | null
  goodsSource?: Text
  /** "1" simple, "2" detailed. */
  reportType?: Text
}

/** What is known of an electric car's model; an order carries the first ones. */
export interface BatteryCar {
  id?: string | number | null
  brandId?: string | number | null
  carName?: Text
  brand?: Text
  [field: string]: unknown
}

/** An order for one report on a car's past. */
export interface ReportOrder {
  orderId: string
  /** A second number, which is shown in place of the first. */
  orderLastId?: Text
  vin?: Text
  licensePlate?: Text
  engineNo?: Text
  brandName?: Text
  goodsName?: Text
  /** In yuan. */
  goodsPrice?: number | null
  /** In fen. */
  amountPayable?: number | null
  /** In yuan. */
  backGoodsPrice?: number | null
  orderStatus?: Text
  transactionStatus?: Text
  transactionType?: Text
  /** The page on which it is paid. */
  payInfo?: Text
  /** Of the payment; empty as long as none was begun. */
  serialNumber?: Text
  /** A refund names it. */
  serialNumberOther?: Text
  reportUrl?: Text
  createTime?: Text
  createBy?: Text
  marketName?: Text
  merchanName?: Text
  /** Some lists call him so. */
  merchantName?: Text
  orderLogArr?: { logContents: string; createTime?: Text }[] | null
}

export interface ReportOrderQuery {
  vin: string
  orderStatus: Text
  orderSource: Text
  marketId: Text
  merchantId: Text
  marketName: Text
  /** The user whose orders are asked for; null for all. */
  createBy: Text
}

/** How a payment has begun: its page, and the order that it is for. */
export interface PaymentAnswer {
  payinfo?: Text
  reqsn?: Text
}

/** What every area of report orders answers. */
export const orderCalls = (area: string, repay = 'goPayment') => {
  const close = get<null, [orderId: string, operation: '1' | '2']>(`${area}/cancelById`)
  return {
    /** Begins another payment of an order. */
    payAgain: post<{ orderId: string }, PaymentAnswer | null>(`${area}/${repay}`),
    cancel: (orderId: string) => close(orderId, '1'),
    /** By the same path. */
    remove: (orderId: string) => close(orderId, '2'),
    refund: post<{ orderId: string; serialNumber?: Text }, null>(`${area}/refundById`),
  }
}

/** The list of a report area takes no other fields. */
export function orderList(path: string) {
  const ask = post<object, Paged<ReportOrder> | null>(path)
  return ({ createBy, marketName: _, ...query }: ReportOrderQuery & PageAsk) =>
    ask({ ...query, reportType: null, orderIdBy: createBy })
}

/** A car's maintenance record, as its source gives it. */
export interface MaintenanceReport {
  maintenanceCar?: Record<string, string | number | null> | null
  /** `batteryReport` holds the list of records as JSON text. */
  maintenanceOrder?: { vin?: Text; batteryReport?: Text } | null
  reportCountList?: { year: string; count: number | string }[] | null
  /** Visits of a dealer's workshop in a year. */
  frequency?: number | string | null
}
/** The state of a battery. */
export interface BatteryReport {
  batteryCar?: BatteryCar | null
  /** `batteryReport` holds the test results as JSON text. */
  maintenanceOrder?: { vin?: Text; batteryReport?: Text } | null
}
