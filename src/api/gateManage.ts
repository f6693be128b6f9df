import { type PageAsk, type Paged, post } from '@/server/request'

interface Period {
  assignStartTime: string | null
  assignEndTime: string | null
}
/** A visit at the gates that broke a rule. */
export type AbnormalVisit = Record<string, unknown>

/** How many abnormal visits wait in the user's scope. */
export const notAccessed = post<void, number>('/gateManage/notAccessed')

const abnormal = post<Period & PageAsk, Paged<AbnormalVisit>>('/gateManage/selectAbnormalByMany')
/** The first 200 of the period. */
export const selectAbnormalByMany = ({ assignStartTime, assignEndTime }: Period) =>
  abnormal({ pageNum: 1, pageSize: 200, assignStartTime, assignEndTime })

export const selectAbnormalWeekByMany = post<Period, AbnormalVisit[]>('/gateManage/selectAbnormalWeekByMany')

const visit = post<{ abnormalArr: AbnormalVisit[] }, null>('/gateManage/visitAbnormal')
export const visitAbnormal = (abnormalArr: AbnormalVisit[]) => visit({ abnormalArr })
