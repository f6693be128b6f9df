import type { CDPSession, Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { address, newPhone } from './phone'

/** A processor four times slower than this one. */
async function slowed(page: Page) {
  const tools = await page.context().newCDPSession(page)
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return tools
}

test('on a slow line the first page shows within 2.5 seconds', { retry: 2 }, async () => {
  const page = await newPhone()
  const tools = await slowed(page)
  const speed = { downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8, latency: 150, offline: false }
  await tools.send('Network.enable')
  await tools.send('Network.emulateNetworkConditions', speed)
  await page.goto(address, { waitUntil: 'commit' })
  await page.getByRole('button', { name: '跳过' }).waitFor()
  const shown = await page.evaluate(() => performance.getEntriesByName('first-contentful-paint')[0]!.startTime)
  expect(shown).toBeLessThan(2500)
  await page.context().close()
})

/** Opens the page behind the sign-in by a tap; gives the time until it is drawn. */
const open = (page: Page) =>
  page.evaluate(async () => {
    const button = [...document.querySelectorAll('button')].find((entry) => entry.textContent?.includes('忘记密码'))!
    const frame = () => new Promise((resolve) => requestAnimationFrame(resolve))
    const [before, start] = [document.querySelectorAll('input').length, performance.now()]
    button.click()
    while (document.querySelectorAll('input').length === before) await frame()
    await frame()
    return performance.now() - start
  })
async function back(page: Page) {
  const count = await page.locator('input').count()
  await page.evaluate(() => (window as unknown as { phone: { happen(name: string): void } }).phone.happen('backKey'))
  await page.waitForFunction((before) => document.querySelectorAll('input').length < before, count)
}
async function used(tools: CDPSession) {
  await tools.send('HeapProfiler.collectGarbage')
  const { metrics } = await tools.send('Performance.getMetrics')
  const value = (name: string) => metrics.find((metric) => metric.name === name)!.value
  return { heap: value('JSHeapUsedSize') / 1024, nodes: value('Nodes') }
}

test(
  'a page answers the tap at once, costs nothing on the way back and leaves nothing behind',
  { retry: 2 },
  async () => {
    const page = await newPhone()
    await page.goto(address)
    await page.getByRole('button', { name: '跳过' }).click()
    await page.getByRole('button', { name: '忘记密码' }).waitFor()
    for (let time = 0; time < 5; time++) await open(page).then(() => back(page))

    const tools = await slowed(page)
    const times: number[] = []
    const requests: string[] = []
    page.on('request', (request) => {
      // The browser draws its own tab anew with each address.
      if (!request.url().includes('/icon-')) requests.push(request.url())
    })
    for (let time = 0; time < 5; time++) {
      times.push(await open(page))
      await back(page)
    }
    // Whatever else the machine does only adds to it.
    expect(Math.min(...times)).toBeLessThan(100)
    expect(requests).toEqual([])

    await tools.send('Emulation.setCPUThrottlingRate', { rate: 1 })
    await tools.send('Performance.enable')
    const before = await used(tools)
    for (let time = 0; time < 50; time++) await open(page).then(() => back(page))
    const after = await used(tools)
    expect(after.nodes - before.nodes).toBeLessThan(50)
    expect(after.heap - before.heap).toBeLessThan(300)
    await page.context().close()
  },
)
