import { post } from '@/server/request'

export interface PushMessage {
  /** The push client id of the device. */
  cid: string
  titleText: string
  contentText: string
  urlStr: string
  /** The route that the receiving app opens. */
  payload: string
}

export const sendSingleById = post<PushMessage, null>('/getui/sendSingleById')
