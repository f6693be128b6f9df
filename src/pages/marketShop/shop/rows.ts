import { sendCode } from '@/api/csCar'
import { isPhone } from '@/common/checks'
import { carYears } from '@/common/dates'
import { chooseCity } from '@/composables/asks'
import type { FormRow } from '@/composables/formRows'
import { toast } from '@/frame'
import { inWords } from '@/server/request'

interface Asked {
  city: string | null
  province: string | null
  licensedAt: string | null
  mileage: string | null
  linkmanPhone: string
  code: string
}

/** What both forms ask of a car and of the one who sells it. */
export const placeRow = <T extends Asked>(label: string, hint: string): FormRow<T> => ({
  kind: 'pick',
  key: 'city' as keyof T & string,
  label,
  hint,
  required: true,
  async pick() {
    const place = await chooseCity({ title: hint })
    return place && ({ province: place.province, city: place.city } as Partial<T>)
  },
})
const key = <T>(name: keyof Asked) => name as unknown as keyof T & string
export const dateRow = <T extends Asked>(): FormRow<T> => ({
  kind: 'date',
  key: key<T>('licensedAt'),
  ...carYears(),
  label: '上牌日期',
  hint: '请选择上牌日期',
  by: 'month',
  required: true,
})
export const mileageRow = <T extends Asked>(): FormRow<T> => ({
  kind: 'number',
  key: key<T>('mileage'),
  label: '行驶里程',
  hint: '请输入行驶里程',
  unit: '万公里',
  required: true,
})
export const phoneRow = <T extends Asked>(): FormRow<T> => ({
  kind: 'text',
  key: key<T>('linkmanPhone'),
  label: '联系方式',
  hint: '请输入联系方式',
  limit: 11,
  phone: true,
  required: true,
})
export const codeRow = <T extends Asked>(): FormRow<T> => ({
  kind: 'code',
  key: key<T>('code'),
  label: '验证码',
  hint: '请填写验证码',
  required: true,
  ready: ({ linkmanPhone }) => isPhone(linkmanPhone),
  words: (left) => (left === null ? '正在发送' : `重新获取${Math.min(left, 59)}`),
  async send({ linkmanPhone }) {
    if (!isPhone(linkmanPhone)) return toast('请填写正确手机号')
    const reply = await inWords(() => sendCode({ linkmanPhone }))
    if (reply) toast(reply.message)
    return !!reply
  },
})
