import { expect, test } from 'vitest'

import { saveTradingCluesByV, type TradingClue } from '@/api/csCar'
import { goWindow } from '@/frame'
import { me } from '@/session/me'
import { openApp } from '@/test/app'
import { clues } from '#sandbox/records/clues'

const SHOP = '/pages/marketTinyShop/index/index'

test('the shop of another market leaves the user in his own, on each of its tabs', async () => {
  const app = await openApp('market', SHOP, { marketId: 'fb9' })
  for (const tab of ['全部车源', '市场服务', '关于我们']) await app.tap(tab)
  await app.wait('申城二手车交易中心')
  expect(me.marketId).toBe('671')
  const asked = app.calls().filter(({ path }) => /getCarVdian|getTorvo|selectMarket|valueInfo/.test(path))
  expect(new Set(asked.map(({ body }) => (body as { marketId: string }).marketId))).toEqual(new Set(['fb9']))
})

test('a car is offered with a code, which five wrong tries make void', async () => {
  const app = await openApp('market', '/pages/marketTinyShop/sellCar/addWisdom/addWisdom')
  await app.tap('获取验证码')
  expect(app.text()).toContain('请填写正确手机号')
  const linkmanPhone = '13905710001'
  await app.type('请输入联系方式', linkmanPhone)
  await app.tap('获取验证码')
  await app.wait('重新获取59')
  const clue = { linkmanPhone, marketId: '671', linkman: '赵明' } as TradingClue
  const send = (code: string) => saveTradingCluesByV({ ...clue, code }).catch(() => undefined)
  for (let tries = 0; tries < 5; tries++) await send('000000')
  expect(app.text()).toContain('验证码错误')
  await send('123456')
  expect(app.text()).toContain('验证码已失效，请重新获取')
  expect(clues.rows.filter((one) => one.linkmanPhone === linkmanPhone)).toHaveLength(0)
})

test('a car is valued in ten thousand kilometres, and the last card stays in sight', async () => {
  const app = await openApp('market', '/pages/marketTinyShop/evaluation/addEvaluation/addEvaluation')
  await app.tap('提交')
  expect(app.text()).toContain('请选择车辆所在地')
  const entry = (name: string) => ({ name, disp: 10, max: 11, min: 9 })
  await goWindow('/pages/marketTinyShop/evaluation/evaluationInfo/evaluationInfo', {
    carData: {
      seriesName: '凯美瑞',
      styleName: '',
      styleId: '',
      city: '杭州市',
      licensedAt: '2021-03',
      mileage: '3.2',
    },
    carPriceList: [
      { name: '收车价', sellList: ['优秀', '良好', '一般'].map(entry) },
      { name: '零售价', sellList: ['优秀', '良好'].map(entry) },
    ],
  })
  await app.tap('一般')
  await app.tap('零售价')
  expect(app.page.querySelector('[aria-current="true"]')!.textContent).toContain('良好')
  expect(app.text()).toContain('范围：11~9万')
  expect(app.calls('/carType/getNewCarGuidePrice')).toHaveLength(0)
})
