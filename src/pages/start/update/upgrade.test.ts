import { expect, test, vi } from 'vitest'

import { config } from '@/config'
import { pressBack } from '@/frame/stack'
import { panel } from '@/phone/panel'
import { storage } from '@/phone/storage'
import { setLocShowDialogInfo, updateWholeAppAddRt } from '@/shared/update/updates'
import { openApp } from '@/test/app'

const POPUP = '/pages/upgrade-popup/upgrade-popup'
const path = '/appVersion/selectAppVersionByAppId'
const noted = (service: string) => panel.asked.filter((asked) => asked.service === service)

async function offer(update: object) {
  const app = await openApp('market', '/pages/home/pushDemo/pushDemo')
  const answer = (result: object) => app.next({ path, code: 200, result: { version: '9.9.9', ...result } })
  answer(update)
  return { app, answer }
}

test('a package is fetched, checked against its digest and installed', async () => {
  const { app, answer } = await offer({ status: '1', urlAndroid: '/host/app/update.apk', sha256: 'f'.repeat(64) })
  await updateWholeAppAddRt()
  expect(app.route).toBe(POPUP)
  expect(app.text()).toContain('我们已经准备好更流畅更稳定的V9.9.9版本，敬请体验。')
  pressBack('key')
  await app.quiet()
  expect(app.route).toBe(POPUP)

  await app.tap('下载更新')
  await app.wait('更新失败，请重新下载')
  await app.tap('确定')
  expect(noted('install')).toEqual([])

  // Told by the sandbox beside the file.
  const { sha256 } = (await (await fetch('/sandbox-panel/presets')).json())['有新版本'].result
  storage.set('updateObj', { ...storage.get<object>('updateObj'), sha256 })
  answer({ status: '1', urlAndroid: '/host/app/update.apk', sha256 })
  await updateWholeAppAddRt()
  await app.tap('下载更新')
  await app.wait(() => noted('install').length === 1)
  expect(storage.get('updateObj')).toBeUndefined()
})

test('new pages are offered when there is no new release, once a day at most if so set', async () => {
  const { app, answer } = await offer({ status: '0' })
  const pages = { status: '1', wgtUrl: '/host/app/update.wgt', sha256: '' }
  answer(pages)
  setLocShowDialogInfo()
  await updateWholeAppAddRt()
  expect(app.route).not.toBe(POPUP)
  storage.set('showUpdateAppDate', { date: '2024-06-05', show: true })
  answer({ status: '0' })
  answer(pages)
  await updateWholeAppAddRt()
  expect(app.route).toBe(POPUP)
  expect(app.calls(path).map(({ body }) => body.updateType)).toEqual(['0', '1', '0', '1'])
})

test('who asks and has the newest version is shown the store', async () => {
  const { answer } = await offer({ status: '0' })
  answer({ status: '0' })
  await updateWholeAppAddRt(true)
  expect(noted('app')[0]!.details).toBe('market://details?id=com.lanyu.mm')

  panel.os = 'ios'
  vi.spyOn(window, 'open').mockReturnValue(null)
  answer({ status: '0' })
  answer({ status: '0' })
  await updateWholeAppAddRt(true)
  expect(noted('browser')[0]!.details).toBe(config.IOSAPPSTOREADDRESS)
})
