import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { panel } from '@/phone/panel'
import { storage } from '@/phone/storage'
import { rememberAccount, rememberedAccounts, rememberedPassword } from '@/shared/signIn/rememberedAccounts'
import { useUserinfo } from '@/store'
import { openApp } from '@/test/app'

import { sizeText } from './settings/cache'

const ME = '/pages/me/indexVer2/indexVer2'
const HOME = '/pages/home/index_v3/index_v3'
const SIGN_IN = '/pages/home/login/login'
const setting = (name: string) => `/pages/me/setting/${name}/${name}`

const REST = '意见反馈 版本更新v1.0.0'
test.each([
  ['admine', '林清和平台管理员 澜驭智慧车市系统 我的消息 我的关注'],
  ['groupstaff', '顾晓雯集团运营 集团运营 我的消息 我的关注 集团信息'],
  ['market', '周建明市场负责人 钱江二手车市场 我的消息 我的关注 市场信息'],
  ['agency', '张伟民代办负责人 钱江二手车市场 商户余额3,760.30 我的消息 我的订单 ⻋况订单 维保订单 店铺信息'],
  ['inspector', '郑浩检测师 钱江二手车市场 我的消息 我的订单 ⻋况订单 维保订单'],
  ['vip', '黄志远大客户负责人 钱江二手车市场 我的消息'],
])('%s sees his own me tab', async (account, shown) => {
  const app = await openApp(account)
  await goWindow(ME)
  await app.quiet()
  expect(app.page.textContent?.replace(/\s/g, '')).toBe(`${shown} ${REST}`.replace(/\s/g, ''))
})

test("a merchant's figures follow his market and his record", async () => {
  const app = await openApp('merchan', ME)
  expect(app.text()).toMatch(/当前排名 ?月度综合考核\d{4}年\d+月 ?No\.3 ?88分/)
  expect(app.text()).toMatch(/商户余额 ?3,760\.30/)
  expect(String(storage.get('availablePoints'))).toMatch(/^\d+$/)
  // No report is filed for the year.
  await app.tap('年度评级')
  expect(app.route).toBe(ME)
  await app.tap('服务,安全考核')
  expect(app.query).toMatchObject({ merchantId: storage.get('merchantId'), assessmentCycle: '2', read: 'true' })
  app.close()

  const other = await openApp('merchan')
  other.next({
    path: '/sys/user/myMerchant',
    code: 200,
    result: { merchantName: '新店', isNotVip: '1', configList: [] },
  })
  other.next({
    path: '/sys/user/getMemberUserByMerchantId/' + storage.get('merchantId'),
    code: 200,
    result: [{ isMarketMember: '0', isMerchantMember: '1' }],
  })
  await goWindow(ME)
  await other.wait('新店')
  expect(other.text()).not.toMatch(/商户积分|积分订单|商户余额|当前排名/)
})

test('another account takes over whole, or not at all', async () => {
  const app = await openApp('fang', '/pages/me/changeMarket/changeMarket')
  // Two of the three belong to this market.
  expect(app.text()).toMatch(/钱江二手车市场 ?方志强市场负责人 ?当前登录.*宏达名车.*切换.*海港名车.*切换/)
  const before = { ...localStorage }
  const user = useUserinfo().userinfo
  const refusals = [
    { path: '/sys/getLoginToken', code: 500, message: '账号已停用' },
    { path: '/sys/getLoginToken', code: 200, message: '操作成功', result: null },
    { path: '/sys/user/getUserByToken', code: 500, message: '用户不存在' },
    { path: '/sys/user/getUserByToken', code: 401, message: '' },
    { path: '/sys/menu/appNewNav', code: 500, message: '权限获取失败' },
    { path: '/sys/menu/appNewNav', status: 502, message: '' },
  ]
  for (const refusal of refusals) {
    app.next(refusal)
    await app.tap('切换')
    await app.tap('确定')
    await app.wait((refusal.code !== 200 && refusal.message) || '切换失败')
    expect({ ...localStorage }).toEqual(before)
    expect(useUserinfo().userinfo).toBe(user)
    expect(app.route).toBe('/pages/me/changeMarket/changeMarket')
  }
  await app.tap('切换')
  await app.tap('确定')
  await app.wait(() => app.route === HOME)
  expect(storage.get('qx')).toBe('merchan')
  expect(useUserinfo().userinfo).toMatchObject({ username: 'fangshop', merchantName: '宏达名车' })
  expect(app.tabs()).toBe('工作台 车源 新增车辆 数据 我的')
  expect(app.calls().at(-1)?.user).toBe('fangshop')
})

test('who hears nothing of his new password is told that it may hold', async () => {
  const app = await openApp('merchan', setting('changePassword'))
  await app.type('请输入原始密码', 'Market123')
  for (const hint of ['请输入新密码', '请再次输入密码']) await app.type(hint, 'Lanyu2027')
  app.next({ path: '/sys/user/password', lost: true })
  await app.tap('修改密码', 1)
  await app.wait('可能已经成功')
  await app.tap('修改密码', 1)
  await app.wait('是否再次提交？')
})

test('a new password ends the session and what was remembered with the old one', async () => {
  const app = await openApp('merchan', setting('changePassword'))
  const mobile = storage.get<string>('mobile')!
  for (const name of ['merchan', mobile, 'somebody']) await rememberAccount(name, 'Market123')
  const attempt = async (oldPassword: string, password: string, again = password) => {
    await app.type('请输入原始密码', oldPassword)
    await app.type('请输入新密码', password)
    await app.type('请再次输入密码', again)
    await app.tap('修改密码', 1)
  }
  await attempt(' ', 'Lanyu2027')
  await app.wait('请输入旧密码')
  await attempt('Market123', 'Lanyu2027', 'Lanyu2028')
  await app.wait('新密码与旧密码不一致')
  await attempt('Market124', 'Lanyu2027')
  await app.wait('原始密码错误')
  expect(rememberedAccounts()).toHaveLength(3)

  await attempt('Market123', 'Lanyu2027')
  await app.wait('修改成功，请退出后重新登陆')
  expect(app.calls('/sys/user/password').at(-1)?.body).toEqual({ oldPassword: 'Market123', password: 'Lanyu2027' })
  expect(rememberedAccounts().map(({ name }) => name)).toEqual(['somebody'])
  expect(await rememberedPassword(mobile)).toBeUndefined()
  await app.tap('退出')
  expect(app.route).toBe(SIGN_IN)
  expect(storage.get('token')).toBeUndefined()
  expect(useUserinfo().userinfo).toEqual({})
})

test('the settings manage what the phone keeps', async () => {
  const app = await openApp('market', setting('settingList'))
  await app.tap('账号管理')
  await app.wait('暂无可管理账号')
  await app.tap('确认')
  await rememberAccount('market', 'Market123')
  await app.tap('账号管理')
  await app.tap('删除market')
  expect(app.route).toBe(setting('settingList'))

  await rememberAccount('market', 'Market123')
  storage.set('cid', 'push-1')
  await app.tap('清除所有缓存')
  await app.tap('取消')
  await app.wait('您已取消清除所有缓存')
  expect(storage.get('token')).toBeTruthy()
  await app.tap('清除所有缓存')
  await app.tap('确认')
  await app.wait('缓存清除成功')
  expect(app.route).toBe(SIGN_IN)
  expect(Object.keys(localStorage)).toEqual(['cid'])
  expect(await rememberedPassword('market')).toBeUndefined()
})

test('an account is given up only by consent', async () => {
  const app = await openApp('market', setting('deleteAccountPage'))
  await app.tap('确认注销')
  await app.wait('请勾选澜驭注销协议')
  await app.tap('我已阅读并同意')
  await app.tap('确认注销')
  await app.wait('确认注销此账号吗')
  await app.tap('确定')
  expect(app.route).toBe(SIGN_IN)
})

test('an opinion is sent with its pictures, once', async () => {
  const app = await openApp('market', setting('feedback'))
  await app.type('描述您的操作步骤和现象，以便我们提供更好', '   ')
  await app.tap('提交')
  await app.wait('请输入问题描述或意见')
  await app.type('描述您的操作步骤和现象，以便我们提供更好', '列表打不开')
  const picture = (name: string) => new File(['x'], name, { type: 'image/jpeg' })
  panel.next.pictures = ['1.jpg', '2.jpg', '3.jpg'].map(picture)
  await app.tap('上传截图')
  await app.tap('从相册选择')
  await app.wait(() => app.page.querySelectorAll('.photo-tiles img').length === 3)
  expect(app.text()).not.toContain('上传截图')
  await app.tap('提交')
  await app.tap('提交', 0)
  await app.wait(() => app.route !== setting('feedback'))
  const sent = app.calls('/marketMemberUser/insertOpinionBoxApp')
  expect(sent).toHaveLength(1)
  expect(sent[0]!.body).toMatchObject({ problemDescription: '列表打不开', phone: storage.get('mobile') })
  expect(sent[0]!.body.screenshot.split(',')).toHaveLength(3)
})

test('sizes are told in the largest unit above one', () => {
  const cases = { 1024: '1024b', 1536: '1.50kb', 1_048_576: '1024.00kb', 3_145_728: '3.00M', 2_147_483_648: '2.00G' }
  for (const [bytes, text] of Object.entries(cases)) expect(sizeText(Number(bytes))).toBe(text)
})

test('without a picture the avatar page goes back', async () => {
  const app = await openApp('market', ME)
  panel.next.pictures = []
  await goWindow('/pages/me/clipAvatar/clipAvatar')
  await app.quiet()
  expect(app.route).toBe(ME)
})

test('a profile whose shop could not be read says so, and asks again', async () => {
  const app = await openApp('merchan')
  app.next({ path: '/merchant/selectMerchant', code: 500, message: '系统繁忙' })
  await goWindow('/pages/me/meInfo/meInfo')
  await app.wait('系统繁忙')
  expect(app.text()).not.toContain('店铺：')
  await app.tap('重新加载')
  await app.wait('店铺：宏达名车')
})
