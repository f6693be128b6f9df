import { expect, test } from 'vitest'

import { address, newPhone, signIn, slowed, tabs } from '../phone'

const BLOCKS = ['在库车辆统计', '出入库统计', '市场满库率统计']

test('on a slow processor a block of figures is drawn within 300 ms of its answer', { retry: 2 }, async () => {
  const page = await newPhone()
  await signIn(page, 'market')
  await tabs(page).first().waitFor()
  await page.goto(`${address}/#/pages/statisticsData/Statistics/Statistics`)
  await page.locator('.stat-block svg').first().waitFor()
  await slowed(page)

  const show = (name: string) =>
    page.evaluate(async (wanted) => {
      const frame = () => new Promise((resolve) => requestAnimationFrame(resolve))
      const answers = () =>
        (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).filter((call) =>
          call.name.includes('/lanyu/info'),
        )
      const before = answers().length
      ;[...document.querySelectorAll('button')].find((button) => button.textContent?.trim() === wanted)!.click()
      while (answers().length === before || document.querySelector('.stat-block .sketch')) await frame()
      await frame()
      return performance.now() - answers().pop()!.responseEnd
    }, name)

  const times: Record<string, number> = {}
  for (let round = 0; round < 3; round++)
    for (const name of BLOCKS) times[name] = Math.min(times[name] ?? Infinity, await show(name))
  expect(Math.max(...Object.values(times))).toBeLessThan(300)
  await page.context().close()
})
