import { expect, test } from 'vitest'

import { storage } from '@/phone/storage'
import { openApp } from '@/test/app'
import { buttonKeys } from '#sandbox/records/permissions'
import { users } from '#sandbox/records/users'

import { blocks } from './allBlocks'
import type { Answer, Row, StatBlock } from './statBlock'

const isRegular = (entry: [string, unknown]): entry is [string, StatBlock] =>
  typeof (entry[1] as StatBlock | null)?.view === 'function'

/** Fails when a field is read that is not there, or a figure looked up that the list does not name. */
const strict = <T extends object>(record: T, place: string): T =>
  new Proxy(record, {
    get(target, key) {
      const value: unknown = Reflect.get(target, key)
      if (typeof key === 'string' && !(key in target)) throw new Error(`${place} has no "${key}"`)
      if (key === 'find' && Array.isArray(target))
        return (wanted: (row: Row) => boolean) => {
          const found = (target as Row[]).find(wanted)
          if (!found) throw new Error(`${place} does not name ${String(wanted)}`)
          return found
        }
      return value && typeof value === 'object' ? strict(value, `${place}.${String(key)}`) : value
    },
  })

test('every block reads what the server gives', async () => {
  await openApp('market')
  // Those of dealers and inspectors too.
  users.find(storage.get('userId'))!.perms = buttonKeys
  const month = new Date().toISOString().slice(0, 7)
  for (const [name, block] of Object.entries(blocks).filter(isRegular)) {
    const query = {
      marketId: '671',
      ...(block.period && { startTime: `${month}-01 00:00:00`, endTime: `${month}-31 23:59:59` }),
    }
    const reply = await block.ask(query)
    expect(reply, name).toMatchObject({ code: 200 })
    const parts = block.view(strict(reply!.result as Answer & object, name), query)
    expect(parts.length, name).toBeGreaterThan(1)
    expect(block.view({}, query), name).toHaveLength(parts.length)
  }
})

test('figures that the server does not give as they are shown', () => {
  const view = (name: string, answer: Answer) =>
    JSON.stringify((blocks[name] as StatBlock).view(answer, { marketId: '' }))
  const figures = (nameKey: string, valueKey: string, list: Record<string, number>) =>
    Object.entries(list).map(([name, value]) => ({ [nameKey]: name, [valueKey]: value }))

  // More certified and damaged cars than there are in stock.
  const stock = figures('inventoryName', 'inventoryNumber', { 在库总数: 5, '认证⻋总数': 7 })
  expect(view('vehicleDetectData', { info: stock })).toContain('["非认证车",0]')

  // Rates, not shares of their sum; the best first in either list.
  const tested = [
    { merchantName: '甲', merchantPassNumber: 9, merchantNumber: 10 },
    { merchantName: '乙', merchantPassNumber: 19, merchantNumber: 20 },
    { merchantName: '丙', merchantPassNumber: null, merchantNumber: 4 },
  ]
  expect(view('dealerStatics', { isTestingMixLast: tested })).toContain('[["乙",95],["甲",90],["丙",0]],"percent":true')

  // What was not counted is no 0.
  expect(view('MechanSta', { vehiclesTop: [{ merchantName: '甲', rentalsNumber: null }] })).toContain('["甲",null]')

  // Amounts come in yuan.
  const loans = figures('kurongName', 'kurongNumber', { 放款余额: 100_000, 库融订单: 10, 已解冻订单: 3 })
  expect(view('marketLibData', { info: loans })).toContain('"放款金额(万)","value":10}')
  expect(view('vehicleLibDataMerchan', { info: loans })).toContain('["已解冻订单",3]')
})

test('inspectors: a line for each who worked, every value on its own day of the chosen month', () => {
  const row = (fullName: string | null, soldDate: string, testNumber: number) => ({ fullName, soldDate, testNumber })
  const isTestingNew = [
    row('甲', '2023-02-01', 3),
    row('乙', '2023-02-01', 0),
    row('乙', '2023-02-20', 2),
    row(null, '2023-02-20', 5),
  ]
  const query = { marketId: '', startTime: '2023-02-01 00:00:00', endTime: '2023-02-28 23:59:59' }
  const trend = (blocks.detectorStatics as StatBlock).view({ isTestingNew }, query).find(({ kind }) => kind === 'trend')
  if (trend?.kind !== 'trend') throw new Error('no trend')
  expect(trend.axis).toHaveLength(28)
  expect(trend.lines.map(({ name, values }) => [name, values.findIndex((value) => value !== null)])).toEqual([
    ['甲', 0],
    ['乙', 19],
  ])
})
