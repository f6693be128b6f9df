import { expect, test, vi } from 'vitest'

import { happen } from '@/phone/panel'
import { openApp } from '@/test/app'
import { stockFor } from '#sandbox/records/counts'
import { merchantsOf } from '#sandbox/records/merchants'

import { clockText } from './stock'

const SCANNER = '/pages/inventory/start-inventory/start-inventory'

test.each([
  [65, '00:01:05'],
  [90_000, '25:00:00'],
])('%s seconds read %s', (seconds, text) => expect(clockText(seconds)).toBe(text))

test('a dark screen does not stop the time', async () => {
  const app = await openApp('market', SCANNER, { merchantId: merchantsOf('671')[0]!.merchantId, marketId: '671' })
  const { now } = Date
  happen('back')
  vi.spyOn(Date, 'now').mockImplementation(() => now() + 60_000)
  happen('front')
  await app.wait('00:01:0')
  vi.restoreAllMocks()
})

test('each car tells whether it belongs here and was counted', async () => {
  const app = await openApp('market')
  const [merchant, other] = merchantsOf('671')
  const tagged = (relationId: string) => stockFor({ relationId, marketId: '671' }).find(({ rFid }) => rFid)!.rFid!
  const [own, foreign] = [tagged(merchant!.merchantId), tagged(other!.merchantId)]
  const { goWindow } = await import('@/frame')
  await goWindow(SCANNER, { merchantId: merchant!.merchantId, marketId: '671', areaId: '' })
  await app.wait('用时')
  await app.tap('验 证')
  await app.wait('请识别RFID')
  for (const [tag, text] of [
    [own, '验证成功'],
    [own, '今日已盘'],
    [foreign, '非本车商车辆'],
  ] as const) {
    await app.type('RFID', tag)
    await app.tap('验 证')
    await app.wait(text)
    expect(app.text()).toContain('已盘数量1辆')
    expect(app.text().includes('验证成功')).toBe(tag === own)
    await app.tap('继续盘库')
  }
  await app.type('RFID', 'NOTHING1')
  await app.tap('验 证')
  await app.wait('验证失败，请重试')
  await app.tap('返回')
  await app.tap('完成')
  await app.wait('未盘车辆')
  await app.tap('写备注')
  await app.type('请输入备注内容', '外出检测')
  await app.tap('是')
  await app.wait('外出检测')
})

test('the verdict belongs to the tag that was checked, also when the next car is in reach already', async () => {
  const app = await openApp('market')
  const { merchantId } = merchantsOf('671')[0]!
  const [tag, next] = stockFor({ relationId: merchantId, marketId: '671' }).flatMap(({ rFid }) => rFid ?? [])
  const { goWindow } = await import('@/frame')
  await goWindow(SCANNER, { merchantId, marketId: '671', areaId: '' })
  await app.type('RFID', tag!)
  app.next({ path: '/inventory/inventoryVerify', delay: 200 })
  const checked = app.tap('验 证')
  await vi.waitFor(() => expect(app.calls('/inventory/inventoryVerify')).toHaveLength(1))
  const field = app.page.querySelector<HTMLInputElement>('input[aria-label="RFID"]')!
  field.value = next!
  field.dispatchEvent(new Event('input'))
  await checked
  await app.wait('验证成功')
  await app.tap('道闸推送')
  expect(app.query).toMatchObject({ rfid: tag })
})
