import { shortUrlUp } from '@/api/wechatUser'
import { newShareId } from '@/common/ids'
import { shareConfig } from '@/config/share'

/** Keeps a share record on the server under its share id. False: it is not there, and its address leads nowhere. */
export const shortSaveUrl = (shortId: string, shortContent: string) =>
  shortUrlUp({ shortId, shortContent }).then(
    () => true,
    () => false,
  )

/** Keeps what is shared and gives its address; nothing when that failed. */
export async function sharedAddress(record: { pageName: string; [field: string]: unknown }) {
  const shareId = newShareId()
  const kept = await shortSaveUrl(shareId, JSON.stringify({ shareId, ...record }))
  if (kept) return new URL(shareConfig.wdPosterQrCodeUrl + shareId, location.href).href
}
