import type { Documents } from '@/api/mailtruck'
import { blank, type Check, checksWhen, type FormRow } from '@/composables/useForm'

import { PAPERS } from '../report/basicFields'

type Field = keyof typeof PAPERS
export const LABELS: Record<string, string | undefined> = PAPERS

const YES_OR_NO = [
  ['0', '无'],
  ['1', '有'],
] as const

/** Those that are asked for, always in the same order. */
export const documentRows = (asked: readonly string[]): FormRow<Documents>[] =>
  (Object.entries(PAPERS) as [Field, string][])
    .filter(([, name]) => asked.includes(name))
    .map(([key, name]) => {
      if (key === 'transferNum')
        return { kind: 'number', key, label: name, hint: '请输入过户次数', places: 0, limit: 3, required: true }
      if (key.endsWith('Date')) return { kind: 'date', by: 'month', key, label: name, required: true }
      // The market writes the booklet so.
      return { kind: 'choice', key, label: key === 'isMaintain' ? '保养手策' : name, options: YES_OR_NO }
    })

export const documentChecks = (asked: () => readonly string[]): Check<Documents>[] => {
  const needs = (key: Field, say: string) =>
    checksWhen<Documents>(() => asked().includes(PAPERS[key]), [blank(key), say])
  return [
    ...needs('validateDate', '请选择年检有效期'),
    ...needs('forceInsuranceDate', '请选择交强险日期'),
    ...needs('businessInsuranceDate', '请选择商业险日期'),
    ...needs('transferNum', '请填写过户次数'),
  ]
}
