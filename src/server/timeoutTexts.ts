import { config } from '@/config'
import { toast } from '@/frame'
import { networkType } from '@/phone/network'

const GENERAL: Record<string, string> = {
  wifi: '请求超时,可切换为4g试试哦~',
  '4g': '当前网络状态不佳,请稍后再试.',
  '3g': '当前处在3g状态,可切换为4g后再试试哦~',
  '2g': '当前处在2g状态,可切换为4g后再试试哦~',
  ethernet: '当前处在有线网络状态,可切换为4g后再试试哦~',
  unknown: '当前处在不知名网络状态,可切换为4g后再试试哦~',
  none: '网络走丢了哦~',
}
const READING: Record<string, string> = {
  wifi: '解析超时，请检查您的网络或者切换到4G网络重试',
  '4g': '解析超时，请重试.',
}

async function show(texts: Record<string, string>, other: string) {
  const type = await networkType().catch(() => null)
  toast(type === null ? '获取网络状态失败.' : (texts[type] ?? other))
}

/** After a time-out: what the user can do about it on his present network. */
export const toastMsgByNetwork = () => show(GENERAL, '接口请求超时间')

/** The same after a wait for one of the slow reading services, and for uploads. */
export const toastReadingTimeout = () => show(READING, '解析超时，请切换到4G网络重试')

export const isReading = (path: string) => config.readApiList.some((name) => path.includes(name))
