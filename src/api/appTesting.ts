import { get } from '@/server/request'

type Text = string | null
const part = <T>(name: string) => get<T | null, [id: string]>(`/appTesting/${name}`)

export interface FeedItem {
  cateName: string
  defects?: Text
  /** Addresses joined by commas. */
  image?: Text | string[]
}
export interface FeedCategory {
  id: string
  cateName: string
  resultArrayList: FeedItem[] | null
}
export const getTestingInfoByCarId = part<FeedCategory[]>('getTestingInfoByCarId')
/** Each flaw names its category. */
export const getTestingFlawByCarId = part<{ pid: string }[]>('getTestingFlawByCarId')
export const getTestingPicByCarId = part<{ imageUrl: string; name: string }[]>('getTestingPicByCarId')
export interface FeedBasics {
  testCarBase: { accidentType: Text; inspector: Text; level: Text; reportDate: Text } | null
  /** How many items of each category were looked at, and how many have a flaw. */
  testCarCateTotal: { id: string; total: number; flaw: number }[] | null
}
export const getTestingBasicByCarId = part<FeedBasics>('getTestingBasicByCarId')
