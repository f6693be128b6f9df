import { post } from '@/server/request'

export interface Opinion {
  contactWay: string
  phone: string
  /** Addresses joined by ",". */
  screenshot: string
  problemDescription: string
}
export const insertOpinionBoxApp = post<Opinion, null>('/marketMemberUser/insertOpinionBoxApp')
