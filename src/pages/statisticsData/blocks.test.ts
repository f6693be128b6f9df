import { expect, test } from 'vitest'

import { openApp } from '@/test/app'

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
