import { type PageAsk, type Paged, post } from '@/server/request'

type Text = string | null

/** What somebody did with a page of a shop: a visitor outside, or one of our own. */
export interface VisitAction {
  id: string
  shareId?: Text
  /** A visitor's id, a user's id, or the number that a visitor has left. */
  operationBy: Text
  /** "0" visit, "1" call, "2" consultation, "3" share, "4" follow. */
  operationType: Text
  operationSource: Text
  /** The page, as JSON text: `shareUrlLogo`, `shareUrlTitle`, `pagePath`. */
  operationUrl: Text
  operationTitle?: Text
  sharePath?: Text
  operationDate: Text
  /** Seconds. */
  accessSeconds?: number | string | null
  wechatHead?: Text
  wechatNickname?: Text
  wechatFriendsNickname?: Text
  userConsult?: Text
  /** "0" a group's shop, "1" a market's, "2" a merchant's. */
  wechatType?: Text
  viewTimes?: number | null
  viewByTimes?: number | null
  shareTimes?: number | null
  marketName?: Text
  merchantName?: Text
}

export interface CountTile {
  customerType: string
  customerNumber: number
}
interface Span {
  startTime: Text
  endTime: Text
}
export interface VisitQuery extends Span {
  operationType: Text
  operationBy?: Text
  operationSource: Text
  weekStr?: Text
  wechatType?: Text
  marketId?: Text
  marketName?: Text
  merchantId?: Text
  cliqueId?: Text
}

export const potentialCustomerByMany = post<
  Span & Pick<VisitQuery, 'operationType' | 'operationBy'>,
  { csCustomer: CountTile[] | null }
>('/csCustomer/potentialCustomerByMany')
export const selectPotentialCustomerByMany = post<VisitQuery & PageAsk, Paged<VisitAction> | null>(
  '/csCustomer/selectPotentialCustomerByMany',
)
export const customerByMany = post<Partial<VisitQuery>, { info: CountTile[] | null }>('/csCustomer/customerByMany')

export interface Visitor {
  wechatHead?: Text
  wechatNickname?: Text
  wechatMobile?: Text
}
type OfVisitor = Span & { operationBy: string }
export const customerInfo = post<OfVisitor, { customerInfo: Visitor | null }>('/csCustomer/customerInfo')
export const customerByOperationBy = post<OfVisitor & PageAsk, Paged<VisitAction> | null>(
  '/csCustomer/customerByOperationBy',
)
/** How often the visitor's actions fell into a band, a body type or a series. */
export interface Preference {
  inventoryName: string
  inventoryNumber: number
}
export const customerInfoByLike = post<
  OfVisitor,
  Partial<Record<'priceList' | 'carTypeList' | 'seriesList' | 'yearList', Preference[] | null>>
>('/csCustomer/customerInfoByLike')

export const customerInfoById = post<Span & { id: string }, { info: VisitAction | null }>(
  '/csCustomer/customerInfoById',
)
export const customerByInfo = post<Span & PageAsk & { id: string }, Paged<VisitAction> | null>(
  '/csCustomer/customerByInfo',
)
