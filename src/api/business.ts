import { post } from '@/server/request'

/** The user's role in the business records: 1, 2 or none. */
export const getBusManagePeopleByMany = post<object, number | null>('/business/getBusManagePeopleByMany')
