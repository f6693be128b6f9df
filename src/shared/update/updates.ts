import { type AppVersion, checkAppVersion, selectAppVersion, type UpdateType } from '@/api/appVersion'
import { config } from '@/config'
import { goWindow, hideLoading, toast } from '@/frame'
import { runningApp } from '@/phone/app'
import { openApp } from '@/phone/apps'
import { os } from '@/phone/device'
import { openLink } from '@/phone/links'
import { storage } from '@/phone/storage'

/** What the update dialog offers. `type`: "0" an Android package, "1" the App Store, "2" new pages for this app. */
export type StoredUpdate = AppVersion & { type: '0' | '1' | '2' }

const PROMPT = 'showUpdateAppDate'
/** Months count from 0. */
const dayKey = (day = new Date()) => [day.getFullYear(), day.getMonth(), day.getDate()].join('-')

/** May the dialog open now? Not for an automatic check on a day that has shown it. */
export function showUpdateApp(manual = false) {
  const record = storage.get<{ date: string; show: boolean } | null>(PROMPT)
  return manual || record?.date !== dayKey() || !record.show
}
export const setLocShowDialogInfo = () => storage.set(PROMPT, { date: dayKey(), show: true })
export const removeLocShowDialogInfo = () => storage.remove(PROMPT)

export const jumpAndroidStore = () => openApp('market://details?id=com.lanyu.mm').catch(() => toast('已是最新版本'))

async function askFor(updateType: UpdateType, manual: boolean) {
  const { version } = await runningApp()
  const reply = await checkAppVersion({ version, updateType })
  if (manual) hideLoading()
  return reply?.code === 200 && reply.result?.status === '1' ? reply.result : undefined
}

async function offer(update: AppVersion, type: StoredUpdate['type'], manual: boolean) {
  if (!showUpdateApp(manual)) return
  storage.set('updateObj', { ...update, type })
  if (await goWindow('/pages/upgrade-popup/upgrade-popup')) return
  console.error('更新弹框跳转失败')
  storage.remove('updateObj')
}

/** Looks for new pages alone. A user who asked and has the newest version is shown the store. */
export async function updateRt(manual = false) {
  const update = await askFor('1', manual)
  if (update?.wgtUrl) return offer(update, '2', manual)
  if (!manual) return
  await (os() === 'android' ? jumpAndroidStore() : openLink(config.IOSAPPSTOREADDRESS))
}

/** Looks for a new release of the whole app, and for new pages when there is none. */
export async function updateWholeAppAddRt(manual = false) {
  const android = os() === 'android'
  const update = await askFor(android ? '0' : '2', manual)
  await (update ? offer(update, android ? '0' : '1', manual) : updateRt(manual))
}

export async function SelectAppVersion() {
  const reply = await selectAppVersion()
  return reply && { state: reply.code === 200, result: reply.result, message: reply.message }
}
