import { expect, test } from 'vitest'

import { useService } from '@/store'
import { openApp } from '@/test/app'
import { marketSettings } from '#sandbox/records/markets'

import { marketRules } from './marketRules'

test('rules are there at once when they are known, and are asked for again when they failed', async () => {
  const app = await openApp('market')
  const own = marketRules('671')
  expect(own).toMatchObject({ state: 'known', switches: { isTakeOutPicture: '1' } })
  marketSettings.find('671')!.inOut.isTakeOutPicture = '0'
  expect(marketRules('671')).toBe(own)
  await app.quiet()
  expect(own.switches.isTakeOutPicture).toBe('0')
  expect(useService().serviceDetailed.isTakeOutPicture).toBe('0')

  app.next({ path: '/market/inOutDetailed/caf', code: 500, message: '没有' })
  const other = marketRules('caf')
  await app.quiet()
  expect(other).toMatchObject({ state: 'failed', message: '没有' })
  expect(await other.ready()).toBe(true)
  expect(other.switches).toMatchObject({ marketId: 'caf', isTakeOutPicture: '0' })
  expect(useService().serviceDetailed.marketId).toBe('671')
})
