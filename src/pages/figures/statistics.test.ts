import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test } from 'vitest'
import { nextTick, ref } from 'vue'

import { config } from '@/config'
import { topPage } from '@/frame/stack'
import { storage } from '@/phone/storage'
import type { Reply } from '@/server/request'
import { openApp } from '@/test/app'
import { buttonKeys } from '#sandbox/records/permissions'

import { blocks } from './allBlocks'
import { areasOfUser } from './menus'
import { useFigures } from './useFigures'

const STATISTICS = '/pages/statisticsData/Statistics/Statistics'

test('menus go by role and rights; an area without entries keeps its place', () => {
  onTestFinished(() => localStorage.clear())
  const menuOf = (role: string, rights?: string[]) => {
    const all = 'inventory inventory:outInLibStat operation detection detection:detectorStat operation:transferAnalysis'
    const levels = Object.fromEntries((rights ?? all.split(' ')).map((right) => [`statisticsData:${right}`, true]))
    storage.set('qx', role)
    storage.set('levels', levels)
    return areasOfUser().map(({ name, entries }) => `${name}：${entries.map(({ block }) => block).join(' ')}`)
  }
  expect(menuOf('groupstaff')).toEqual(['库存：ChuRuKuSta', '经营：TransferStatis', '检测：detectorStatics'])
  expect(menuOf('merchanstaff')).toEqual(['库存：ChuRuKuStaMerchan', '经营：TransferStatisMerchan', '检测：'])
  expect(menuOf('inspector')).toEqual(['检测：detectorStaticsDetector'])
  expect(menuOf('agencystaff')).toEqual(['经营：transStaticsAgenda'])
  expect(menuOf('vip')).toEqual([])
  expect(menuOf('market', ['inventory:outInLibStat'])).toEqual([])
  expect(menuOf('market', ['inventory', 'operation', 'detection', 'detection:detectorStat'])).toEqual([
    '库存：',
    '经营：',
    '检测：detectorStatics',
  ])
})

test('figures belong to their period: a refused month shows none, a refused pull-down keeps them', async () => {
  const app = await openApp('market', STATISTICS)
  expect(app.calls('/infoMarket/isFullLibrary').map(({ body }) => body)).toEqual([
    { marketId: '671', startTime: null, endTime: null },
  ])
  await app.tap('车商统计')
  expect(app.text()).toContain('入库车商占比')
  await app.tap('在库数Top10')
  const chosenTabs = () => [...app.page.querySelectorAll('[aria-selected="true"]')].map((tab) => tab.textContent.trim())

  const refusal = { path: '/infoMarket/isInMerchant', code: 500, message: '统计中' }
  app.next(refusal)
  topPage()!.refreshing = true
  await app.wait('统计中')
  expect(app.text()).toContain('入库车商占比')

  app.next(refusal)
  await app.tap(`${new Date().getMonth() + 1}`.padStart(2, '0') + '月')
  await app.tap('年', 2)
  await app.tap('确定')
  await app.wait('重新加载')
  expect(app.text()).not.toContain('入库车商占比')
  await app.tap('重新加载')
  expect(app.text()).toContain('入库车商占比')
  // The tab that was chosen shows the other month.
  expect(chosenTabs()).toContain('在库数Top10')
  const asked = app.calls('/infoMarket/isInMerchant').map(({ body }) => body.startTime)
  expect(asked[3]).toBe(asked[2])
  expect(asked[3]).not.toBe(asked[1])
})

test('all markets together, or one of them, for every block that follows', async () => {
  const preset = config.defaultStatisticsMarketId
  onTestFinished(() => void (config.defaultStatisticsMarketId = preset))
  config.defaultStatisticsMarketId = 'none'

  const app = await openApp('group', STATISTICS)
  expect(app.text()).toContain('全部市场')
  expect(app.text()).toContain('请选择市场')
  topPage()!.refreshing = true
  await app.wait(() => !topPage()!.refreshing)
  expect(app.calls('/infoMarket/isFullLibrary')).toHaveLength(0)

  await app.tap('出入库统计')
  expect(app.calls('/infoMarket/isInOutLibrary')[0]!.body).toEqual({ marketId: '' })
  expect(app.text()).toContain('今日待入库')

  await app.tap('全部市场')
  await app.tap('清河名车广场')
  await app.tap('确定')
  expect(app.calls('/infoMarket/isInOutLibrary').at(-1)!.body).toEqual({ marketId: 'caf' })
  // This market approves neither entry nor exit.
  expect(app.text()).not.toContain('今日待入库')
  await app.tap('市场满库率统计')
  expect(app.calls('/infoMarket/isFullLibrary')[0]!.body.marketId).toBe('caf')
})

test('every entry of every role has its block', () => {
  onTestFinished(() => localStorage.clear())
  storage.set('levels', Object.fromEntries(buttonKeys.map((key) => [key, true])))
  const named = ['market', 'merchan', 'inspector', 'agency'].flatMap((role) => {
    storage.set('qx', role)
    return areasOfUser().flatMap(({ entries }) => entries.map(({ block }) => block))
  })
  expect(new Set(named).size).toBe(36)
  expect(named.filter((name) => !blocks[name])).toEqual([])
})

test('an overtaken answer is dropped', async () => {
  const market = ref('caf')
  const answers: (() => void)[] = []
  const ask = ({ id }: { id: string }) =>
    new Promise<Reply<string>>((answer) => answers.push(() => answer({ code: 200, message: '', result: id })))
  const { vm: figures } = mount({ setup: () => useFigures(() => ({ id: market.value }), ask), render: () => null })
  market.value = '671'
  await nextTick()
  for (const answer of answers.reverse()) {
    answer()
    await nextTick()
    await nextTick()
    expect(figures.result).toBe('671')
  }
})
