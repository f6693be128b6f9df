import { expect, test } from 'vitest'

import { openApp } from '@/test/app'

test('a bargain is found by its price, and reserved once', async () => {
  const app = await openApp('market', '/pages/goodCar/carList/carList')
  await app.tap('二手车')
  await app.tap('来源')
  await app.tap('批发车源')
  await app.tap('新车')
  await app.tap('价格')
  await app.tap('10-15万')
  const bodies = app.calls('/specialCar/selectByMany').map(({ body }) => body)
  expect(bodies.at(-3)).toMatchObject({ state: '1', dataSources: 0, paixu: '2' })
  expect(bodies.at(-1)).toMatchObject({ state: '0', dataSources: '', carPrice: '4', pageNum: 1 })
  ;(app.page.querySelector('.car-card') as HTMLElement).click()
  await app.tap('预定')
  await app.tap('取消')
  await app.wait('您已取消预定。')
  await app.tap('预定')
  await app.tap('确定')
  await app.wait('已预定')
  expect(app.calls('/specialCar/yuding')).toHaveLength(1)
})

test('who reserves a car without an answer is not told that somebody else has it', async () => {
  const app = await openApp('market', '/pages/goodCar/carList/carList')
  ;(app.page.querySelector('.car-card') as HTMLElement).click()
  await app.tap('预定')
  app.next({ path: '/specialCar/yuding', lost: true })
  await app.tap('确定')
  await app.wait('预定成功,耐心等待客服联系。')
  expect(app.calls('/specialCar/yuding')).toHaveLength(1)
})
