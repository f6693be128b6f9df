import { post } from '@/server/request'

/** Parameters of a model style, in groups. */
export type StyleParameters = Record<string, Record<string, string | number | null> | undefined>
export const getCarInfos = post<{ id: string | number }, StyleParameters>('/carType/selectInfoBasicById')

export interface Equipment {
  name?: string | null
  /** 1: standard or optional, 0: `value` tells it. */
  disptype?: string | number | null
  /** 1 standard, 2 optional. */
  subvalue?: string | number | null
  subname?: string | null
  value?: string | number | null
}
export interface EquipmentGroup {
  typeMame?: string | null
  typeValue: Equipment[]
}
export const getCarEndInfos = post<{ id: string | number }, EquipmentGroup[]>('/carType/selectInfoByTypeId')
