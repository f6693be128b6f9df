import { expect, test } from 'vitest'

import { retYMDFrontTime, retYMDTime } from '@/common/dates'
import { refreshAll } from '@/composables/whenShown'
import { goBack, switchTab } from '@/frame'
import { panel } from '@/phone/panel'
import { storage } from '@/phone/storage'
import { openApp } from '@/test/app'
import { invoices } from '#sandbox/records/invoices'
import { inspectionOrders } from '#sandbox/records/orders'

import { moreGroups } from './moreGroups'

const LIST = '/pages/home/roleCarList/roleCarList'
const CARS = '/car/selectByMany'

test.each([
  ['market', { marketId: '671', startTime: retYMDFrontTime(30) }],
  ['marketstaff', { marketId: '671', startTime: null }],
  ['merchan', { marketId: '671', startTime: null, stateMany: '' }],
  ['admine', { marketId: null, startTime: retYMDFrontTime(30) }],
])('%s starts with his cars, loaded once', async (role, query) => {
  const app = await openApp(role, LIST)
  expect(app.calls(CARS).map(({ body }) => body)).toMatchObject([query])
  await app.wait('共找到')
})

test('a figure of the home page opens the list on its state, at the first visit as later', async () => {
  const app = await openApp('merchan')
  for (const [figure, states] of [
    [2, "'1'"],
    [1, "'0','1','4'"],
  ] as const) {
    storage.set('updataList', figure)
    await switchTab(LIST)
    await app.wait(() => app.calls(CARS).at(-1)?.body.stateMany === states)
    expect(storage.get('updataList')).toBeFalsy()
    await switchTab('/pages/home/index_v3/index_v3')
  }
  await switchTab(LIST)
  await app.quiet()
  expect(app.calls(CARS)).toHaveLength(2)
})

test('the tab 新能源 follows the filters, and the filter page reads and writes them', async () => {
  const app = await openApp('market', LIST)
  const chosen = () => app.page.querySelector('[role=tab][aria-selected=true]')?.textContent?.trim()
  const last = () => app.calls(CARS).at(-1)!.body
  await app.tap('新能源')
  expect([chosen(), last().energyCarType]).toEqual(['新能源', '0'])
  await app.tap('清空')
  expect([chosen(), last().energyCarType, last().startTime]).toEqual(['全部车源', null, null])

  await app.tap('已出库')
  await app.tap('筛选')
  await app.wait('区域')
  const groups = [...app.page.querySelectorAll('h2, h3')].map((title) => title.textContent)
  expect(groups.slice(-2)).toEqual(['区域', '车源同步状态'])
  expect(groups).not.toContain('绑卡类型')
  // The plate has a place of that name too.
  await app.tap('新能源', 1)
  await app.tap('基础检', 1)
  await app.tap('基础检', 0)
  await app.tap('选择起始时间')
  await app.tap('确认')
  await app.wait(retYMDFrontTime(30).slice(0, 10))
  await app.tap('查询')
  await app.wait('请选择终止时间')
  await app.tap('选择终止时间')
  await app.tap('确认')
  await app.wait(retYMDTime())
  await app.tap('查询')
  expect(app.route).toBe(LIST)
  expect(chosen()).toBe('新能源')
  const span = { startTime: retYMDFrontTime(30), endTime: `${retYMDTime()} 23:59:59` }
  expect(last()).toMatchObject({ stateMany: "'2'", testAssayMany: "'7','21'", energyCarType: '0', ...span })

  await app.tap('筛选')
  await app.tap('重置')
  await app.tap('查询')
  expect(chosen()).toBe('全部车源')
  expect(last()).toMatchObject({ stateMany: "'2'", testAssayMany: null, energyCarType: null, startTime: null })
})

test('a market with several kinds of cards offers them', async () => {
  const app = await openApp('marketfb9', LIST)
  await app.tap('筛选')
  await app.tap('A级认证')
  await app.tap('查询')
  expect(app.calls(CARS).at(-1)!.body.cardTypeId).toBe('2')
  expect(app.page.querySelector('.chips')?.textContent).toContain('A级认证')
})

test.each([
  [[], {}, '021574368'],
  [['2'], { isCardOpen: '1' }, '49A'],
  [['0', '1'], { isCardOpen: '1', isPaymentExamine: '1' }, '1579ABCD'],
])('stock states %j with %j lead to the approval states %s', (states, config, codes) => {
  const [approvals] = moreGroups({ states, config: config as never }, [])
  expect(approvals!.options.map(([code]) => code).join('')).toBe(codes)
})

const INVOICES = '/invoicePreEntry/selectByMany'
const rowOf = (plate: string, page: Element) =>
  [...page.querySelectorAll('.invoice-card')].find((card) => card.textContent?.includes(plate))!
const buttonsOf = (plate: string, page: Element) =>
  [...rowOf(plate, page).querySelectorAll('footer button')].map((button) => button.textContent!.trim())

test('an agent changes, voids and deletes invoices', async () => {
  const app = await openApp('agency', LIST)
  const own = invoices.rows.filter(({ agencyId }) => agencyId === storage.get('agencyId'))
  const [issued, open] = own as [(typeof own)[0], (typeof own)[0]]
  const tap = async (plate: string, text: string) => {
    const button = [...rowOf(plate, app.page).querySelectorAll('button')].find((one) => one.textContent?.includes(text))
    button!.click()
    await app.quiet()
  }
  const choose = async (plate: string, action: string) => {
    await tap(plate, '更多')
    await app.wait(() => app.text().startsWith('更多'))
    await app.tap(action)
    await app.wait(() => !app.text().startsWith('更多'))
  }
  expect(buttonsOf(issued.currentPlateNumber, app.page)).toEqual(['更多', '蓝票交付'])
  expect(buttonsOf(open.currentPlateNumber, app.page)).toEqual(['更多', '编辑'])

  // The balance pays for the change, unless the agent has it done for nothing.
  await choose(issued.currentPlateNumber, '换票')
  await app.wait('确认会扣除您账户余额 ¥180 您确认购买此服务吗？')
  await app.tap('免费办理业务')
  expect(app.calls('/invoice/changeInvoice')[0]!.body).toMatchObject({ invoiceId: issued.id, operationType: '0' })
  expect(app.calls(INVOICES)).toHaveLength(2)
  issued.businessType = '本地转出'
  await app.tap('清空')
  await choose(issued.currentPlateNumber, '换票')
  await app.wait('余额不足，将以市场默认金额收费，是否继续提交换票？')
  await app.tap('取消', 0)
  expect(app.calls('/invoice/changeInvoice')).toHaveLength(1)

  await choose(issued.currentPlateNumber, '作废')
  await app.wait('退还办理业务')
  await app.tap('关闭')
  expect(app.text()).not.toContain('退还办理业务')
  expect(app.calls('/invoice/westToVoid')).toHaveLength(0)
  await choose(issued.currentPlateNumber, '作废')
  await app.tap('退还办理业务')
  await app.type('请输入作废原因', '   ')
  await app.tap('确定')
  await app.wait('不得输入连续空字符')
  await app.type('请输入作废原因', '买方反悔')
  await app.tap('确定')
  await app.wait('作废成功')
  const sent = { id: issued.id, toVoidReason: '买方反悔', operationType: '1', marketId: '671' }
  expect(app.calls('/invoice/westToVoid')[0]!.body).toMatchObject(sent)
  await tap(issued.currentPlateNumber, '已作废')
  await app.wait('买方反悔')
  await app.tap('确定')

  const loads = app.calls(INVOICES).length
  await choose(open.currentPlateNumber, '删除')
  await app.tap('是')
  await app.wait('删除成功')
  expect(rowOf(open.currentPlateNumber, app.page)).toBeUndefined()
  expect(rowOf(issued.currentPlateNumber, app.page)).toBeDefined()
  expect(app.calls(INVOICES)).toHaveLength(loads)
})

test('after a deletion the next page leaves nobody out', async () => {
  const app = await openApp('agency')
  const own = invoices.rows.filter(({ agencyId }) => agencyId === storage.get('agencyId'))
  const open = own.find(({ invoiceStatus }) => invoiceStatus === '0')!
  for (let count = 0; count < 15; count++) invoices.add({ ...open, id: `copy-${count}`, actualPrice: count })
  await switchTab(LIST)
  const cards = () => app.page.querySelectorAll('.invoice-card').length
  await app.wait(() => cards() === 20)
  await app.tap('更多', 1)
  await app.tap('删除')
  await app.wait('您确认删除此发票吗')
  await app.tap('是')
  await app.wait(() => cards() === 19)
  await app.tap('上划加载')
  const [, total] = /共找到 (\d+)/.exec(app.text())!
  expect(Number(total)).toBeGreaterThan(25)
  await app.wait(() => cards() === Number(total))
})

test('the filters of the invoices', async () => {
  const app = await openApp('agencystaff', LIST)
  const last = () => app.calls(INVOICES).at(-1)!.body
  expect(last()).toMatchObject({ startDate: retYMDFrontTime(15), drawerType: null, pageSize: 20 })
  await app.tap('车架号')
  await app.type('请输入车架号后六位', 'abc12')
  await app.tap('确定')
  await app.wait('请输入正确的车架号')
  expect(app.calls(INVOICES)).toHaveLength(1)
  await app.tap('状态')
  await app.tap('待缴费')
  await app.tap('换票')
  await app.tap('确定')
  expect(last()).toMatchObject({ invoiceStatus: '', paymentStatus: '0', billStatus: '3', vin: '' })
  await app.tap('清空')
  expect(last()).toMatchObject({ paymentStatus: '', billStatus: '', startDate: '', endDate: '' })
})

test('an inspector filters his orders and goes on with them', async () => {
  const app = await openApp('inspector', LIST)
  const COUNTS = '/mailtruck/screenResultAppStatistics'
  const ORDERS = '/testing/selectByMany'
  const last = () => app.calls(ORDERS).at(-1)!.body
  expect(app.calls().findIndex(({ path }) => path === COUNTS)).toBeLessThan(
    app.calls().findIndex(({ path }) => path === ORDERS),
  )
  const actions = Object.fromEntries(
    [...app.page.querySelectorAll('.inspection')].map((card, index) => [
      index,
      [...card.querySelectorAll('footer.card-actions button')].map((button) => button.textContent!.trim()).join(),
    ]),
  )
  const first = inspectionOrders.rows.filter(({ marketId }) => marketId === '671').slice(0, 7)
  expect(first.map(({ orderResultTesting }) => orderResultTesting).join('')).toBe('1023452')
  expect(Object.values(actions).slice(0, 7)).toEqual([
    '开始检测',
    '取消订单',
    '查看报告',
    '查看报告',
    '重新检测',
    '查看报告,重新检测',
    '查看报告',
  ])
  await app.tap('查看报告', 1)
  expect(panel.asked.at(-1)).toMatchObject({ service: 'browser', details: first[3]!.testingUrl })

  // Marked without "确定", it counts from the next load on.
  await app.tap('检测状态')
  await app.tap('不通过', 0)
  await app.tap('检测状态', 0)
  refreshAll()
  await app.quiet()
  expect(last()).toMatchObject({ orderResultTesting: '3', pageNum: 1 })
  await app.tap('车架号')
  await app.type('车架号后六位', '12345')
  await app.tap('确定')
  await app.wait('请输入6位车架号')

  await app.type('车架号后六位', '')
  await app.tap('检测状态')
  await app.tap('不限', 1)
  await app.tap('确定')
  await app.tap('取消订单')
  await app.tap('确定')
  const { orderSn, carId, id } = first[1]!
  expect([app.route, app.query]).toEqual(['/pages/testing/testingCancel/testingCancel', { orderSn, carId, id }])
  await goBack()
  expect(app.text()).not.toContain('是否取消订单')
})
