import { native, standIn } from './native'
import { noted } from './panel'

const isWeb = (address: string) => /^https?:\/\//i.test(address)

/** Opens a web address in the phone's browser. Anything else, a script above all, is refused. */
export async function openLink(address: string) {
  if (!isWeb(address)) return console.error('not a web address', address)
  if (standIn) noted('browser', address)
  if (!native) return void window.open(address, '_blank', 'noopener')
  const { AppLauncher } = await import('@capacitor/app-launcher')
  await AppLauncher.openUrl({ url: address })
}
