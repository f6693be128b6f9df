import { runningApp } from '@/phone/app'
import { post } from '@/server/request'

export interface AppVersion {
  /** "1" when an update is offered. */
  status?: string
  version: string
  /** What is new. */
  note: string
  /** Address of the Android package. */
  urlAndroid: string
  /** Address of the package that replaces the web part alone. */
  wgtUrl?: string
  [field: string]: unknown
}
/** "0" an Android package, "1" the web part alone, "2" an iOS release. */
export type UpdateType = '0' | '1' | '2'

const select = post<{ appId: string; version: string; updateType?: UpdateType }, AppVersion | null>(
  '/appVersion/selectAppVersionByAppId',
)

export async function selectAppVersion() {
  const { id, version } = await runningApp()
  return select({ appId: id, version })
}

export async function checkAppVersion({ version, updateType }: { version: string; updateType: UpdateType }) {
  return select({ appId: (await runningApp()).id, version, updateType })
}
