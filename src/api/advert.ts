import { post } from '@/server/request'

export interface Advert {
  imgUrl: string
  /** "0" a web page, "1" a page of the app, "2" a mini program of the messenger. */
  jumpType: string
  /** An address, a route or the mini program's path. */
  jumpUrl: string
  appletId?: string | null
}

const adverts = post<{ pageNum: number; pageSize: number }, Advert[] | null>('/advert/unAdvertByMany')
export const unAdvertByMany = () => adverts({ pageNum: 1, pageSize: 100 })
