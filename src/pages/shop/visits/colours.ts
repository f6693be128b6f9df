import { toast } from '@/frame'

// Colours as charts name them: capital digits, with or without the mark before them.
const HEX = /^#?([0-9A-F]{2})([0-9A-F]{2})([0-9A-F]{2})$/
type Channels = [red: number, green: number, blue: number]

function channels(hex: string, refusal: string) {
  const found = HEX.exec(hex)
  if (found) return found.slice(1).map((part) => parseInt(part, 16)) as Channels
  toast(refusal)
}
export const HexToRgb = (hex: string) => channels(hex, '输入错误的hex')

export function RgbToHex(...rgb: Channels) {
  if (!rgb.every((channel) => /^\d{1,3}$/.test(String(channel)))) return void toast('输入错误的rgb颜色值')
  return `#${rgb.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
}

function changed(hex: string, change: (channel: number) => number) {
  const rgb = channels(hex, '输入错误的hex颜色值')
  return rgb && RgbToHex(...(rgb.map((channel) => Math.floor(change(channel))) as Channels))
}
/** Darker by a part of one. */
export const getDarkColor = (hex: string, level: number) => changed(hex, (channel) => channel * (1 - level))
export const getLightColor = (hex: string, level: number) =>
  changed(hex, (channel) => (255 - channel) * level + channel)
