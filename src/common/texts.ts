import { verifyFunc } from './checks'

/** One field of a record for display, or the default when it is empty. */
export function getObjValueByKey<D = string>(
  record: object | null | undefined,
  key: string,
  other: D = '-' as D,
  prefix = '',
) {
  const value = (record as Record<string, unknown> | null | undefined)?.[key]
  if (verifyFunc(value)) return other
  return prefix ? `${prefix}${value as string}` : (value as string | number)
}

/** What a picker's row shows: its value, or the hint; and the style that goes with it. */
export const returnValueByData = <T>(value: T, hint: string) => (verifyFunc(value) ? hint : value)
export const returnClassByData = (value: unknown) => (verifyFunc(value) ? 'hint' : 'value')

/** With a leading zero below ten. */
export const greaterThanTen = (value: number) => (value < 10 ? `0${value}` : value)

/** One value of a reading, which comes as a list of keys and values. */
export const getValueByKeyInArr = (list: { key: string; value: string }[] | null | undefined, key: string) =>
  list?.find((entry) => entry.key === key)?.value ?? ''

/** True when a text gives away a phone or identity number. */
export const isHasSensitiveInfo = (text: string) => /(^|\D)(1[3-9]\d{9}|\d{17}[\dXx])(?!\d)/.test(text)

export const makeUrlToHttps = (address: string) => address.replace(/^http:\/\//, 'https://')

/** One parameter of an address; nothing when it is missing. */
export function getUrlParam(address: string | null | undefined, name: string): string | undefined {
  const query = /\?([^#]*)/.exec(address ?? '')?.[1]
  return new URLSearchParams(query).get(name) ?? undefined
}

export const isImgBySuffix = (address: string) => /\.(jpe?g|png|gif|bmp|webp|heic)(\?.*)?$/i.test(address)

/** An address as invoices take it: letters, digits and *【】@·-,、/()#_ and blanks. */
export const handleRecord = (address: string | null | undefined) =>
  (address ?? '').replace(/，/g, ',').replace(/[^\p{L}\p{N}*【】@·\-,、/()（）#_ ]/gu, '')

/** "1" for a fully electronic invoice, "0" for one with a paper form. */
export const getPaperInvoiceFlag = (invoice?: { paperInvoiceFlag?: string | null } | null) =>
  ['1', 'N'].includes(invoice?.paperInvoiceFlag ?? '') ? '1' : '0'
