import { expect, test, vi } from 'vitest'

import { goBack, goWindow } from '@/frame'
import type { AreaPages } from '@/frame/routes'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'

const areas = import.meta.glob<AreaPages>('./pages/*/pages.ts', { eager: true, import: 'default' })

test.each(Object.entries(areas))('every route of %s opens', { timeout: 180_000 }, async (_, pages) => {
  const app = await openApp('market', '/pages/home/pushDemo/pushDemo')
  // What most pages are opened for; those that want something else say so.
  const { id, marketId, relationId: merchantId } = cars.rows.find((car) => car.marketId === '671')!
  vi.spyOn(console, 'warn').mockReturnValue()
  const faults: string[] = []
  for (const route of Object.keys(pages)) {
    const opened = await goWindow(route, { id, carId: id, marketId, merchantId })
    await app.quiet().catch((error: Error) => faults.push(`${route}: ${error.message}`))
    if (!opened) faults.push(`${route} does not open`)
    await goBack(9)
  }
  expect(faults).toEqual([])
})
