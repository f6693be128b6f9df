import { expect, test } from 'vitest'

import { openApp } from '@/test/app'
import { markets } from '#sandbox/records/markets'
import { tokenOf, userOfToken, users } from '#sandbox/records/users'

const LIST = '/pages/staff/staffListPage/staffListPage'
const FORM = '/pages/staff/createStaff/createStaff'

test('a new account has one owner, and can sign in at once', async () => {
  const app = await openApp('market', FORM)
  await app.tap('请选择角色')
  await app.tap('销售顾问')
  await app.tap('确定')
  await app.wait('所属商户')
  await app.type('请输入6-21位数字或字母', 'li_ming')
  await app.type('请输入8位以上数字和字母的组合', 'Market456')
  await app.type('请再次输入密码', 'Market456')
  await app.type('请输入手机号', '13900001111')
  await app.tap('提交')
  await app.wait('请选择车商')
  await app.tap('请选择商户')
  await app.tap('宏达名车')
  await app.tap('提交')
  await app.wait('用户名,请输入数字或字母')
  await app.type('请输入6-21位数字或字母', 'liming')
  await app.tap('提交')
  await app.wait('新增成功')
  expect(app.calls('/sys/user/upSysUser')[0]!.body).not.toHaveProperty('confirmPassword')
  const made = users.rows.find(({ username }) => username === 'liming')!
  expect(made).toMatchObject({ role: 'merchanstaff', marketId: '671', merchantName: '宏达名车' })
  expect(userOfToken(tokenOf(made))).toBe(made)
})

test('another market empties role and owner, and of the account only what belongs to it is sent', async () => {
  const { userId } = users.rows.find(({ username }) => username === 'merchanstaff')!
  const app = await openApp('group', FORM, { id: userId })
  await app.tap('钱江二手车市场')
  await app.tap(markets.find('caf')!.marketName)
  await app.tap('保存')
  await app.wait('请选择用户角色')
  await app.tap('请选择角色')
  await app.tap('市场客服')
  await app.tap('确定')
  await app.wait(() => !app.text().includes('请选择角色'))
  await app.tap('保存')
  await app.wait('编辑成功')
  const { body } = app.calls('/sys/user/upSysUser')[0]!
  expect(body).toMatchObject({ marketId: 'caf', merchantId: null, agencyId: null, password: null })
})

test('an account that could not be read cannot be overwritten', async () => {
  const app = await openApp('market', FORM, { id: 'gone' })
  await app.wait('员工不存在')
  expect(app.text()).not.toContain('保存')
})

test('a disabled account is signed out, and the filters tell of it', async () => {
  const staff = () => users.rows.find(({ username }) => username === 'marketstaff')!
  const app = await openApp('market', LIST)
  await app.tap('何婷婷')
  await app.tap('禁用')
  await app.tap('是')
  await app.wait('启用')
  expect(app.calls('/sys/user/myEnable')[0]!.body).toEqual({ status: 0, userId: staff().userId })
  expect(userOfToken(tokenOf(staff()))).toBeUndefined()
})

test.each([
  ['merchan', '李娜', /周建明|张伟民/, true],
  ['agency', '刘洋', /周建明|李娜/, true],
  ['merchanstaff', '李娜', /周建明|张伟民/, false],
])('%s looks at his own people alone, and owners correct them', async (user, name, others, corrects) => {
  const app = await openApp(user, LIST)
  await app.wait(name)
  expect(app.text()).not.toMatch(others)
  await app.tap(name)
  await app.wait('基本信息')
  expect(app.text().includes('编辑')).toBe(corrects)
})
