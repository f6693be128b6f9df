import { expect, test } from 'vitest'

import { panel } from '@/phone/panel'
import { openApp } from '@/test/app'

const LIST = '/pages/me/myMsg/myMsg'
const unread = (page: Element) => page.querySelectorAll('[aria-label="未读"]').length

test('messages are read one by one; the button only clears the number on the icon', async () => {
  panel.os = 'ios'
  panel.badge = 3
  const app = await openApp('merchan', LIST)
  await app.tap('检测报告已出具')
  expect(app.text()).toContain('宝马 X3 的检测报告已出具，可在车辆详情中查看。')
  await app.tap('返回')
  expect(unread(app.page)).toBe(2)
  await app.tap('一键清除未读')
  await app.wait('消息全部已读')
  expect([unread(app.page), panel.badge]).toEqual([2, 0])
})

test.each([
  ['merchan', { isOpenShopping: 'false' }, '积分订单 车况订单 检测订单 售后订单 维保订单'],
  ['merchan', { isOpenShopping: '1', isNotVip: '1' }, '车况订单 检测订单 售后订单 维保订单'],
  ['inspector', { isOpenShopping: '1' }, '车况订单 维保订单'],
])('%s with %o sees his order lists', async (account, query, entries) => {
  const app = await openApp(account, '/pages/me/myOrder/myOrder', query)
  expect([...app.page.querySelectorAll('.entries span')].map((entry) => entry.textContent).join(' ')).toBe(entries)
})
