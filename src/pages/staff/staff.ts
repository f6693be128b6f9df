import type { Staff } from '@/api/staff'
import { btnQx, somePower } from '@/session/power'

export const FORM = '/pages/staff/createStaff/createStaff'
export const DETAIL = '/pages/staff/staffInfoPage/staffInfoPage'

/** Merchants and agencies look after their own people; their employees do not, whatever rights they hold. */
export const mayStaff = (right: string) => !somePower('merchanstaff', 'agencystaff') && btnQx(`staffAdmine:${right}`)

export const isDisabled = ({ status }: Staff) => status === '0'

export const GENDERS = [
  ['1', '男'],
  ['2', '女'],
] as const
export const genderName = (code?: string | null) => GENDERS.find(([known]) => known === code)?.[1]

/** Whose people an account belongs to; the other departments are the market's or the group's own. */
export const MERCHANTS = '车商角色'
export const AGENCIES = '代办角色'
export const INSPECTORS = '检测师角色'
