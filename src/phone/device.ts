import { bridge, native, standIn } from './native'
import { panel } from './panel'

let info = { brand: '', model: '', version: '' }
if (native)
  void import('@capacitor/device').then(async ({ Device }) => {
    const { manufacturer, model, osVersion } = await Device.getInfo()
    info = { brand: manufacturer.toLowerCase(), model, version: osVersion }
  })

// There a field with small text enlarges the whole page, and the app has no way back from it.
const viewport = document.head.querySelector<HTMLMetaElement>('[name=viewport]')
if (bridge?.getPlatform?.() === 'ios' && viewport) viewport.content += ', maximum-scale=1'

const platform = () => (standIn ? panel.os : (bridge?.getPlatform() ?? 'web'))
export const os = () => platform() as 'android' | 'ios'

/** What is known of the phone at this moment; lengths are screen pixels. */
export function sys() {
  const { brand, model, version } = standIn ? { ...panel, version: panel.os === 'ios' ? '18.5' : '14' } : info
  const statusBar = getComputedStyle(document.documentElement).getPropertyValue('--status-bar')
  return {
    platform: os(),
    brand,
    model,
    system: `${os() === 'ios' ? 'iOS' : 'Android'} ${version}`.trim(),
    screenWidth: screen.width,
    screenHeight: screen.height,
    windowWidth: innerWidth,
    windowHeight: innerHeight,
    statusBarHeight: parseFloat(statusBar) || 0,
  }
}

/** A length on the screen in the layout's units, of which the app is 750 wide. */
export const px2Rpx = (pixels: number) => (pixels * 750) / Math.min(innerWidth, 480)
export const statusBarHeightRpx = () => px2Rpx(sys().statusBarHeight)

export function hideKeybord() {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}
