import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'

import { address, newPhone, signIn } from '../phone'

/** A market with ten thousand cars, made of those of the sandbox server. */
const manyCars = (page: Page) =>
  page.route('**/car/selectByMany', async (route) => {
    const ask = route.request().postDataJSON() as { pageNum: number }
    const response = await route.fetch({ postData: { ...ask, pageNum: (ask.pageNum % 10) + 1 } })
    const { result, ...reply } = (await response.json()) as { result: { list: { id: string }[] } }
    const list = result.list.map((car, index) => ({ ...car, id: `${ask.pageNum}-${index}` }))
    await route.fulfill({ json: { ...reply, result: { ...result, list, total: 10_000, hasNextPage: true } } })
  })

/** Ticks a stock state; gives the time from the server's answer until the rows are on the screen. */
const rowsAfter = (page: Page, state: string) =>
  page.evaluate(async (name) => {
    const { fetch } = window
    const answered = new Promise<number>((resolve) => {
      window.fetch = async (...ask) => {
        const response = await fetch(...ask)
        if (String(ask[0]).includes('selectByMany')) resolve(performance.now())
        return response
      }
    })
    const frame = () => new Promise((resolve) => requestAnimationFrame(resolve))
    ;[...document.querySelectorAll('button')].find((button) => button.textContent?.trim() === name)!.click()
    const start = await answered
    window.fetch = fetch
    while (!document.querySelector('.stock-car-card')) await frame()
    await frame()
    return performance.now() - start
  }, state)

test('a long list of cars shows at once and scrolls without a halt on a slow phone', { retry: 2 }, async () => {
  const page = await newPhone()
  await signIn(page, 'market')
  await page.waitForURL(/index_v3/)
  await manyCars(page)
  await page.goto(`${address}/#/pages/carAdmin/carFivePge/guanli/guanli`)
  const cards = page.locator('.stock-car-card')
  await cards.first().waitFor()

  const tools = await page.context().newCDPSession(page)
  const slow = (rate: number) => tools.send('Emulation.setCPUThrottlingRate', { rate })
  await slow(4)
  const times: number[] = []
  for (const state of ['已在库', '已上架', '已出库']) times.push(await rowsAfter(page, state))
  expect(Math.min(...times)).toBeLessThan(300)

  await slow(1)
  while ((await cards.count()) < 500) {
    await cards.last().scrollIntoViewIfNeeded()
    await page.waitForTimeout(50)
  }
  await slow(4)
  const frames = await page.evaluate(async () => {
    const area = document.querySelector('.stock-car-card')!.closest('.page-body')!
    const frame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve))
    area.scrollTop = 0
    await frame()
    const times = [await frame()]
    for (let top = 0; top < area.scrollHeight - 2000; top += 160) {
      area.scrollTop = top
      times.push(await frame())
    }
    return times.slice(1).map((time, index) => time - times[index]!)
  })
  // Nineteen of twenty frames come in their time.
  expect(frames.sort((a, b) => a - b)[Math.floor(frames.length * 0.95)]).toBeLessThan(34)
  await page.context().close()
})
