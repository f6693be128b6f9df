import { readPlate as askReading } from '@/api/aliOcr'
import { loading } from '@/frame'
import { download, toDataUrl } from '@/phone/files'
import { getMarketIdGlo } from '@/session/power'

function plateIn(reading: string[] | null): string | undefined {
  try {
    const plate = reading?.[0] && (JSON.parse(reading[0]) as { txt?: string }[])[0]?.txt
    return plate?.length === 7 || plate?.length === 8 ? plate : undefined
  } catch {
    return undefined
  }
}

/** Reads the plate on a local picture. Without one, `why` is for the user; it is missing when no answer came. */
export async function readPlateOf(path: string, marketId?: string | null): Promise<{ plate?: string; why?: string }> {
  loading('正在识别车牌号')
  const imgBase64 = (await toDataUrl(path)).replace(/^data:[^,]*,/, '')
  const reply = await askReading({ imgBase64, state: 2, marketId: getMarketIdGlo(marketId) })
  if (!reply) return {}
  const plate = reply.code === 200 ? plateIn(reply.result) : undefined
  return plate ? { plate } : { why: (reply.code !== 200 && reply.message) || '识别车牌号失败' }
}

/** The plate on a stored picture; nothing when none was read. */
export async function readPlate(address: string, marketId?: string | null): Promise<string | undefined> {
  loading('正在识别车牌号')
  try {
    return (await readPlateOf((await download(address)).path, marketId)).plate
  } catch {
    return undefined
  }
}
