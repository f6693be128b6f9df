import { type PageAsk, type Paged, post } from '@/server/request'

export interface Message {
  id: string
  title: string
  content: string | null
  createDate: string
  /** 0: unread. */
  isRead: number | null
}
export const getMyMsg = post<PageAsk, Paged<Message> | null>('/messageInfo/selectByMany')
const read = post<{ id: string }, Message | null>('/messageInfo/readMsg')
/** One message, which then counts as read. */
export const getMyMsgInfo = (id: string) => read({ id })
