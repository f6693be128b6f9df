import { expect, test, vi } from 'vitest'

import { goBack, goWindow } from '@/frame'
import { allPages } from '@/frame/routes'
import { openApp } from '@/test/app'
import { cars } from '#sandbox/records/cars'

test('every route opens', async () => {
  const app = await openApp('market', '/pages/home/pushDemo/pushDemo')
  // What most pages are opened for; those that want something else say so.
  const { id, marketId, relationId: merchantId } = cars.rows.find((car) => car.marketId === '671')!
  vi.spyOn(console, 'warn').mockReturnValue()
  const faults: string[] = []
  for (const route of Object.keys(await allPages())) {
    const opened = await goWindow(route, { id, carId: id, marketId, merchantId })
    await app.quiet().catch((error: Error) => faults.push(`${route}: ${error.message}`))
    if (!opened) faults.push(`${route} does not open`)
    await goBack(9)
  }
  expect(faults).toEqual([])
}, 60_000)
