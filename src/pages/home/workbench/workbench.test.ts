import { expect, test } from 'vitest'

import { useService } from '@/store'
import { openApp } from '@/test/app'

const PAGE = '/pages/home/workbench/workbench_page'

test('the workbench shows what the user may open, and finds it', async () => {
  const app = await openApp('merchanfew', PAGE)
  const tiles = () => [...app.page.querySelectorAll('.entries button')].map((tile) => tile.textContent!.trim())
  const all = tiles()
  expect(all).toContain('车辆管理')
  expect(all).not.toContain('新建车辆')

  await app.type('请输入功能名称', '历史车况')
  expect(tiles()).toEqual(['历史⻋况特惠'].map((text) => expect.stringContaining(text.slice(0, 4))))
  // The name of a group finds all of it, but nothing that he may not open.
  await app.type('请输入功能名称', '车辆管理')
  expect(tiles()).toContain('已出库')
  expect(tiles()).not.toContain('新建车辆')
  await app.type('请输入功能名称', '没有这个')
  await app.wait('暂无该功能')
  await app.type('请输入功能名称', '')
  expect(tiles()).toEqual(all)
})

test('settings that do not load are told, and the rest of the grid shows', async () => {
  const app = await openApp('market')
  const { isInExamine } = useService().serviceDetailed
  useService().markets.clear()
  app.next({ path: '/market/serviceDetailed/671', code: 500, message: '市场设置加载失败' })
  await app.tap('全部')
  await app.wait('市场设置加载失败')
  expect(app.route).toBe(PAGE)
  expect(app.text()).toContain('待入库')
  expect(useService().serviceDetailed.isInExamine).toBe(isInExamine)
})
