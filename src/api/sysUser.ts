import { get } from '@/common/request'
import type { Profile } from '@/store'

/** The profile of the signed-in user. */
export const getMeInfo = get<Profile | null, []>('/sys/user/info')
