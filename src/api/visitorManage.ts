import { type PageAsk, type Paged, post } from '@/server/request'

/** Somebody who came to the market. */
export interface Visitor {
  /** Empty for a new one. */
  id: string
  visitorName: string
  /** "1" a man, "2" a woman. */
  visitorSex: string
  visitorTel: string
  visitorPlateNumber: string
  visitorDate: string
  marketName: string | null
  marketId: string | null
  merchantName: string | null
  merchantId: string | null
  remark: string
}
export const visitorManageSelectByQuery = post<PageAsk, Paged<Visitor & { createDate: string }>>(
  '/visitorManage/selectByQuery',
)
/** Changes a visitor too. */
export const addVisitor = post<Visitor, null>('/visitorManage/modifyVisitorManage')
