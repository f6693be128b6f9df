import { hideLoading, loading } from '@/frame'
import { topPage } from '@/frame/stack'

import { drawBlock, inTime } from './drawing'

/** A messenger takes cards with a picture of at most 20 KB, which has room for so many dots across, but not for more. */
const CARD_LIMIT = 20_480
const CARD_WIDTH = 520

/** Draws the upper half of the page into a small picture for a shared card; null when that fails. */
export async function captureView(done?: (path: string | null) => void) {
  const page = topPage()
  page?.scroller?.scrollTo({ top: 0, behavior: 'instant' })
  loading('正在加载...')
  await new Promise((resolve) => setTimeout(resolve, 300))
  const path = await inTime(draw(page?.root)).catch((error: unknown) => {
    console.debug(error)
    return null
  })
  done?.(path)
  hideLoading()
  return path
}

async function draw(root: HTMLElement | undefined) {
  if (!root) return null
  const { top, left, right, height } = root.getBoundingClientRect()
  function inSight(node: Element) {
    const place = node.getBoundingClientRect?.()
    // The next pictures of a row leave their places empty.
    const isBeside = place && node.localName === 'img' && (place.left >= right || place.right <= left)
    return !place || (place.top < top + height / 2 && !isBeside)
  }
  // Long lists would take their time, and sheets are no part of the page.
  const filter = (node: Element) => !node.matches?.('.van-popup, .van-overlay') && inSight(node)
  const whole = await drawBlock(root, { filter, pixelRatio: CARD_WIDTH / root.offsetWidth }, inSight)
  const half = document.createElement('canvas')
  half.width = whole.width
  half.height = Math.round(whole.height / 2)
  half.getContext('2d')!.drawImage(whole, 0, 0)
  for (let quality = 0.9; quality > 0; quality -= 0.1) {
    const picture = half.toDataURL('image/jpeg', quality)
    if (picture.length * 0.75 <= CARD_LIMIT) return picture
  }
  return null
}
