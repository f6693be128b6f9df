import { sys } from '@/phone/device'

/** Describes the phone in log entries. */
export function getSystemInfoStr() {
  const { platform, brand, model, system } = sys()
  return [brand, model, platform, system].filter(Boolean).join(' ')
}

/** A length on the screen in the layout's units, of which the app is 750 wide. */
export const px2Rpx = (pixels: number) => (pixels * 750) / Math.min(innerWidth, 480)
