import { expect, test } from 'vitest'

import { panel } from '@/phone/panel'
import { storage } from '@/phone/storage'
import { openApp } from '@/test/app'
import { merchantsOf } from '#sandbox/records/merchants'

const SHOP = '/pages/thirdSquare/tinyShop/carList/carList'

test('the shop shown is the one that is named, filtered and shared as such, and keeps its filters', async () => {
  const other = merchantsOf('671')[2]!
  const app = await openApp('merchan')
  const { goWindow } = await import('@/frame')
  await goWindow(SHOP, { relationId: other.merchantId })
  await app.wait(other.merchantName)
  await app.tap('价格')
  await app.tap('50万以上')
  const calls = app.calls('/car/getTorvoCarVdian')
  expect(calls[calls.length - 1]?.body).toMatchObject({ relationId: other.merchantId, priceBeg: 50, priceEnd: '' })
  expect(storage.get('price')).toBe('8')

  panel.next = { share: true }
  app.page.closest('.page')!.querySelector<HTMLElement>('[aria-label="分享"]')!.click()
  await app.tap('微信')
  const link = panel.asked[panel.asked.length - 1]!.details as { url: string; title: string }
  expect(new URL(link.url).searchParams.get('relationId')).toBe(other.merchantId)
  expect(link.title).toContain(other.merchantName)

  await app.tap('50万以上')
  expect(storage.get('price')).toBeUndefined()
})
