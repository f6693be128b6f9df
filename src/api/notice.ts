import { get, type PageAsk, type Paged, post } from '@/server/request'

export interface Notice {
  noticeId: string
  title: string
  /** With marks, pictures and links; only the single notice has it. */
  noticeContent?: string | null
  createDate?: string | null
  /** "1" read. */
  isYesRead: string
  [field: string]: unknown
}

export const getNoticeList = post<PageAsk, Paged<Notice>>('/notice/selectByMany')
export const selectNoticeByPersonal = post<PageAsk, Paged<Notice>>('/notice/selectNoticeByPersonal')
/** The newest ones, for the home page. */
export const selectNoticePersonalByTop = post<void, Notice[] | null>('/notice/selectNoticePersonalByTop')
const infoById = post<{ noticeId: string }, Notice>('/notice/getNoticeInfoById')
export const getNoticeInfoById = (noticeId: string) => infoById({ noticeId })
const info = post<{ noticeId: string }, Notice>('/notice/noticeInfo')
export const getNoticeInfo = (noticeId: string) => info({ noticeId })
/** Marks all of the user's notices as read. */
export const oneClickRead = get<null, []>('/notice/oneClickRead')
