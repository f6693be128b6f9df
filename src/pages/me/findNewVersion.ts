import { config } from '@/config'
import { loading, toast } from '@/frame'
import { os } from '@/phone/device'
import { openLink } from '@/phone/links'
import { SelectAppVersion } from '@/shared/update/updates'

/** Leads to the newest release: the App Store's page, or the Android package. */
export async function findNewVersion() {
  if (os() === 'ios') return openLink(config.IOSAPPSTOREADDRESS)
  loading()
  const release = await SelectAppVersion()
  if (!release) return
  if (!release.state) return toast(release.message)
  const { urlAndroid } = release.result ?? {}
  const address = new URL(urlAndroid ?? '', location.href)
  // A package that anybody on the way could have exchanged is not installed.
  const isSafe = address.protocol === 'https:' || address.origin === location.origin
  if (!urlAndroid || !isSafe) return toast('下载地址无效')
  return openLink(address.href)
}
