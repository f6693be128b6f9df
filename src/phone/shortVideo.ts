import { ownPlugin, standIn } from './native'
import { noted } from './panel'

export interface MiniAppCard {
  appid: string
  title: string
  description: string
  url: string
}
interface Share {
  videos: string[]
  state: string
  microAppInfo: MiniAppCard
}
const shares = ownPlugin<{ share(options: Share): Promise<unknown> }>('ShortVideoShare')

/** Sends the card of a mini app to the short-video app. */
export async function shareMiniApp(card: MiniAppCard) {
  const share = { videos: [], state: '00123', microAppInfo: card }
  if (standIn) return noted('short video', share)
  const { plugin } = await shares()
  return plugin.share(share)
}
