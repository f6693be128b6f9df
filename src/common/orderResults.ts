import { verifyFunc } from '@/common/checks'
import { makeUrlToHttps } from '@/common/texts'

/** The fields that the server packs into `orderResultArr`, in their order. */
const ORDER_FIELDS = [
  ['testingCompany'],
  ['orderSn'],
  ['sKeyId'],
  ['testNumber'],
  ['orderResultTesting'],
  ['orderCreateTime', 'testDate'],
  ['testName'],
  ['chaTestUrl'],
]
const CHARGE_FIELDS = ['serviceChargeScale', 'serviceChargeAmount', 'isCapCost', 'capCostAmount']

type Fields = Record<string, unknown>

/** A copy of a car or order record, or of a list of them, with the packed texts laid out in their own fields. */
export function handleOrderResultArr<T>(input: T): T {
  if (Array.isArray(input)) return input.map((record: unknown) => unpack(record)) as T
  return unpack(input)
}

function copy<T>(record: T): T {
  try {
    return JSON.parse(JSON.stringify(record)) as T
  } catch {
    return record
  }
}

function unpack<T>(given: T): T {
  if (!given || typeof given !== 'object') return given
  const record = copy(given) as Fields
  /** Filled fields stay as they are. */
  const fill = (name: string, value: string | undefined, none: string) => {
    if (verifyFunc(record[name]) && value && value !== none) record[name] = value
  }

  if (typeof record.orderResultArr === 'string' && record.orderResultArr) {
    const items = record.orderResultArr.split(',')
    ORDER_FIELDS.forEach((names, index) => names.forEach((name) => fill(name, items[index], 'N')))
  }
  if (typeof record.serviceChargeType === 'string' && record.serviceChargeType.includes('|')) {
    const [type, ...rest] = record.serviceChargeType.split('|')
    if (type && type !== 'null') record.serviceChargeType = type
    CHARGE_FIELDS.forEach((name, index) => fill(name, rest[index], 'null'))
  }
  if (verifyFunc(record.blackCar) && typeof record.blackArr === 'string' && record.blackArr.includes('|')) {
    const [flag, reason] = record.blackArr.split('|')
    if (flag) record.blackCar = flag
    fill('abnormalCauses', reason, '')
  }
  if (typeof record.chaTestUrl === 'string') record.chaTestUrl = makeUrlToHttps(record.chaTestUrl)
  return record as T
}

/** One field of a record, read from the packed text when the record lacks it. */
export function returnOrderResult(record: Fields | null | undefined, name: string): unknown {
  if (!record) return null
  const value = record[name]
  if (value !== undefined && value !== null && value !== '') return value
  const index = ORDER_FIELDS.findIndex((names) => names.includes(name))
  const item = typeof record.orderResultArr === 'string' ? record.orderResultArr.split(',')[index] : null
  return item && item !== 'N' ? item : null
}
