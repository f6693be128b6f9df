import { expect, test } from 'vitest'

import { openApp } from '@/test/app'

import { routeOf, secondsFilter } from './visits'

const SHOP = '/pages/microShop'
test.each([
  [`app:${SHOP}/shopCarInfo/shopCarInfo?id=7`, `${SHOP}/shopCarInfo/shopCarInfo?id=7`],
  [`app:${SHOP}/seckillCar/seckillCar?marketId=a:b`, `${SHOP}/seckillCar/seckillCar?marketId=a:b`],
  ['app:/pages/webviewPage/webviewPage?url=https://evil.example.com', undefined],
  ['app:/pages/car/carInfo/carInfo?id=7', undefined],
  ['mini:carInfoPage?id=a&shareId=b', `${SHOP}/shopCarInfo/shopCarInfo?id=a`],
  ['mini:businessCardPage', `${SHOP}/businessCard/cardIndex/cardIndex`],
  ['mini:else', undefined],
  ['homePage', undefined],
])('the logged page %s opens %s', (path, route) => expect(routeOf(path)).toBe(route))

test.each([
  [45, '45秒'],
  [60, '60秒'],
  [61, '1分1秒'],
  [3600, '60分0秒'],
  [3661, '1小时1分1秒'],
  [7200, '2小时0秒'],
  [null, ''],
])('%s seconds are %s', (seconds, text) => expect(secondsFilter(seconds)).toBe(text))

test('fifteen uses of his own do not leave the visitor centre empty', async () => {
  const app = await openApp('marketstaff', `${SHOP}/visitGuest/visitCenter/visitCenter`)
  await app.wait('访问了我的')
  const pages = app.calls('/csCustomer/selectPotentialCustomerByMany').map(({ body }) => body.pageNum)
  expect(pages.slice(0, 2)).toEqual([1, 2])
  expect(app.text()).not.toContain('何婷婷')
})
