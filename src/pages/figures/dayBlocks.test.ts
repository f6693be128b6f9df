/*
 * Tests the statistics blocks that report on a single day, by driving the whole app: tapping
 * captions, then checking the text on the page and the calls sent. A watcher gives the calls made
 * since it was last asked, so each step can be checked by itself and no call is counted twice.
 */
import { expect, test } from 'vitest'

import { topPage } from '@/frame/stack'
import { openApp } from '@/test/app'

const STATISTICS = '/pages/statisticsData/Statistics/Statistics'
type App = Awaited<ReturnType<typeof openApp>>

/** The calls since the last look, each with one field of its body. */
function watchCalls(app: App, area: string, field: string) {
  // Begins at the present count, so calls made while the page opened are left out.
  let seen = app.calls().length
  return () => {
    // The mark moves past every fresh call, also those of other areas. Sorting makes the result
    // independent of the order in which parallel calls start. A dash means the field was not in
    // the body, which differs from a null that was sent.
    const fresh = app.calls().slice(seen)
    seen += fresh.length
    return fresh
      .filter(({ path }) => path.startsWith(area))
      .map(({ path, body }) => `${path.slice(area.length)} ${field in body ? body[field] : '-'}`)
      .sort()
  }
}
/**
 * Sets the flag as the gesture would, then waits until the app clears it.
 */
async function pullDown(app: App) {
  topPage()!.refreshing = true
  await app.wait(() => !topPage()!.refreshing)
}

test('the use of dealers’ shops: each kind has its own calls, and pull-down leaves it alone', async () => {
  const app = await openApp('market', STATISTICS)
  await app.tap('营销')
  const asked = watchCalls(app, '/infoMarketing/', 'operationType')
  await app.tap('车商微店统计')
  // The first tab has no type and sends null; the totals send no such field.
  expect(asked()).toEqual(['selectShareByMerchant null', 'shareByMerchant null', 'summaryMerchant -'])
  expect(app.text()).toContain('页面名称分享次数')
  expect(app.text()).not.toContain('分享次数分享人数')

  await app.tap('咨询')
  expect(asked()).toEqual(['infoByMany 2', 'selectOtherByMany 2'])
  expect(app.text()).toContain('页面名称咨询次数咨询人数')

  // Makes the next call for the split fail, while the list of pages still loads.
  app.next({ path: '/infoMarketing/shareByUnMerchant', code: 500, message: '统计中' })
  await app.tap('分享')
  expect(asked()).toEqual(['selectShareByUnMerchant 3', 'shareByUnMerchant 3'])
  expect(app.text()).toContain('重新加载')
  // The first pull repeats the failed call along with the totals. Once that has succeeded, the
  // second asks for the totals alone.
  await pullDown(app)
  expect(asked()).toEqual(['shareByUnMerchant 3', 'summaryMerchant -'])
  await pullDown(app)
  expect(asked()).toEqual(['summaryMerchant -'])

  // A second watcher reads another field of the same calls. Choosing a channel asks for the first
  // tab again, though 分享 was open.
  const channels = watchCalls(app, '/infoMarketing/', 'operationSource')
  await app.tap('全部渠道')
  await app.tap('抖音')
  await app.tap('确定')
  await app.wait(() => app.calls().slice(-1)[0]?.body.operationSource === '9')
  expect(channels()).toEqual(['selectShareByMerchant 9', 'shareByMerchant 9', 'summaryMerchant 9'])
})

test('car heat: the leading cars go by visits, the list by its tab; a car opens', async () => {
  const app = await openApp('market', STATISTICS)
  await app.tap('营销')
  const asked = watchCalls(app, '/infoMarketing/', 'operationType')
  await app.tap('⻋辆热度统计')
  // Changing the tab asks for the list only; the leading cars stay with type 0.
  expect(asked()).toEqual(['isWechatCarByMany 0', 'selectWechatCarByMany 0'])
  await app.tap('关注')
  expect(asked()).toEqual(['selectWechatCarByMany 4'])
  expect(app.text()).toContain('关注次数关注人数')
  // Pull-down returns the list to type 0, although 关注 was chosen before.
  await pullDown(app)
  expect(asked()).toEqual(['isWechatCarByMany 0', 'selectWechatCarByMany 0'])

  const [car] = app.page.querySelectorAll<HTMLElement>('td button')
  car!.click()
  await app.quiet()
  expect(app.route).toBe('/pages/carAdmin/carAction/carInfo/carInfo')
  expect(app.query).toHaveProperty('id')
})

test('the use of pages by role: a dealer sees the side of dealers alone', async () => {
  const app = await openApp('merchan', STATISTICS)
  await app.tap('批售')
  // Both roles get the same numbers, so only the name can show which row was kept.
  const info = ['市场端', '车商端'].map((operationRole) => ({
    operationRole,
    operationNumber: 5,
    operationPeopleNumber: 3,
  }))
  app.next({ path: '/wholesaleSale/buriedPointByRoleApp', code: 200, message: '', result: { info } })
  await app.tap('埋点数据统计')
  expect(app.text()).toContain('车商端')
  expect(app.text()).toContain('5次/3人')
  expect(app.text()).not.toContain('市场端')
})
