import { readPlate as askReading } from '@/api/aliOcr'
import { loading } from '@/frame'
import { download, toDataUrl } from '@/phone/files'

import { getMarketIdGlo } from './power'

/** The plate on a stored picture; nothing when none was read. */
export async function readPlate(address: string, marketId?: string | null): Promise<string | undefined> {
  loading('正在识别车牌号')
  try {
    const { path } = await download(address)
    const imgBase64 = (await toDataUrl(path)).replace(/^data:[^,]*,/, '')
    const reply = await askReading({ imgBase64, state: 2, marketId: getMarketIdGlo(marketId) })
    const [first] = (reply?.code === 200 && reply.result) || []
    const plate = first && (JSON.parse(first) as { txt?: string }[])[0]?.txt
    return plate?.length === 7 || plate?.length === 8 ? plate : undefined
  } catch {
    return undefined
  }
}
