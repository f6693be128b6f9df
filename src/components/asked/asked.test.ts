import { expect, test, vi } from 'vitest'

import { askPassword } from '@/composables/asks'
import { hideLoading } from '@/frame'
import { openApp } from '@/test/app'

test('a password that is typed again while it works pays once', async () => {
  const app = await openApp('merchan')
  const act = vi.fn(() => new Promise<boolean>(() => {}))
  void askPassword({ text: '提现', act })
  await app.wait('请输入交易密码')
  const press = async (key: string) => {
    const keys = [...document.querySelectorAll<HTMLElement>('.van-key')]
    const found = keys.find((one) => (key ? one.textContent === key : one.matches('.van-key--delete')))!
    for (const type of ['touchstart', 'touchend'])
      found.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { touches: [{ clientX: 0, clientY: 0 }] }))
    await app.quiet()
  }
  for (const digit of '123456') await press(digit)
  expect(act).toHaveBeenCalledOnce()
  // Another app was in front meanwhile.
  hideLoading()
  await press('')
  await press('6')
  expect(act).toHaveBeenCalledOnce()
})
