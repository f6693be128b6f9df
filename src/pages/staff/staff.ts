import type { Staff } from '@/api/staff'

export const FORM = '/pages/staff/createStaff/createStaff'
export const DETAIL = '/pages/staff/staffInfoPage/staffInfoPage'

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
