import { expect, test } from 'vitest'

import { newPhone, open, signIn, slowed, tap, top } from '../phone'

test('a hundred check items answer at once and scroll without a halt on a slow phone', { retry: 2 }, async () => {
  const page = await newPhone()
  await signIn(page, 'inspector')
  await page.waitForURL(/index_v3/)
  // A kind of inspection whose second group holds a hundred items.
  await open(page, '/pages/testing/testingProject/testingProject?marketId=671&testAssay=12&orderSn=JC&carId=1&id=1')
  await top(page).getByText('基本信息').waitFor()
  await tap(page, '下一步')
  await page.getByText('中部螺栓').waitFor()
  await slowed(page)

  const answers = await page.evaluate(async () => {
    const frame = () => new Promise((resolve) => requestAnimationFrame(resolve))
    const box = () => document.querySelector('.check-box')
    const button = (text: string) =>
      [...document.querySelectorAll('button')].find(({ textContent }) => textContent?.trim() === text)!
    const until = async (text: string, done: () => boolean) => {
      const start = performance.now()
      button(text).click()
      while (!done()) await frame()
      await frame()
      return performance.now() - start
    }
    const times: number[] = []
    for (const part of ['翼子板', '车门', '门槛', '立柱', '轮毂', '轮胎', '减振器', '悬架', '制动盘', '制动片']) {
      times.push(await until(`左前${part}`, () => !!box()))
      await until('确认', () => !box())
    }
    return times
  })
  // Whatever else the machine does only adds to it.
  expect(Math.min(...answers)).toBeLessThan(100)

  const frames = await page.evaluate(async () => {
    const area = document.querySelector('.page:not(.covered) .page-body')!
    const frame = () => new Promise<number>((resolve) => requestAnimationFrame(resolve))
    await frame()
    const times = [await frame()]
    for (let at = 0; at < area.scrollHeight; at += 80) {
      area.scrollTop = at
      times.push(await frame())
    }
    return times.slice(1).map((time, index) => time - times[index]!)
  })
  expect(frames.sort((a, b) => a - b)[Math.floor(frames.length * 0.95)]).toBeLessThan(34)
  await page.context().close()
})
