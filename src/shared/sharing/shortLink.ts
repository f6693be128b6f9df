import { shortUrlUp } from '@/api/wechatUser'
import { config } from '@/config'

/** Keeps a share record on the server under its share id. False: it is not there, and its address leads nowhere. */
export const shortSaveUrl = (shortId: string, shortContent: string) =>
  shortUrlUp({ shortId, shortContent }).then(
    () => true,
    () => false,
  )

const SIGNS = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678'
/** Whoever has it opens what was shared, so nobody may guess it. */
const newShareId = () =>
  Array.from(crypto.getRandomValues(new Uint32Array(32)), (number) => SIGNS[number % SIGNS.length])
    .join('')
    .toLowerCase()

/** Keeps what is shared and gives its address; nothing when that failed. */
export async function sharedAddress(record: { pageName: string; [field: string]: unknown }) {
  const shareId = newShareId()
  const kept = await shortSaveUrl(shareId, JSON.stringify({ shareId, ...record }))
  if (kept) return new URL(`${config.baseUrlHead}lyzhcs?shareId=${shareId}`, location.href).href
}
