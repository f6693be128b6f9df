import { get, type Paged, post } from '@/server/request'

import { orderCalls, orderList, type PaymentAnswer, type ReportEdition, type ReportOrder } from './reportOrders'

/** The editions of the report on a car's insurance claims. */
export const insuranceOrderByMany = post<{ pageSize: number; pageNum: number }, Paged<ReportEdition> | null>(
  '/insurance/insuranceOrderByMany',
)
/** Orders a report and begins its payment. */
export const upInsuranceOrder = post<object, PaymentAnswer | null>('/insurance/upInsuranceOrder')
export const insuranceById = get<ReportOrder | null, [orderId: string]>('/insurance/insuranceById')
export const insuranceByMany = orderList('/insurance/insuranceByMany')
export const insuranceOrders = orderCalls('/insurance')

/** Address of the report's PDF, empty while there is none. */
export const getPdfReport = post<{ orderId: string | null; reportUrl: string }, string | null>(
  '/insurance/getPdfReport',
)
