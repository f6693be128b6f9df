import { onBeforeUnmount, onMounted } from 'vue'

import { hideLoading, loading, toast, useOnTop } from '@/frame'
import { onTrigger, rfidReader } from '@/phone/rfid'

const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error))

// Several screens on the page stack share the one reader: it stays up until the last of them goes.
let holders = 0
let power: Promise<unknown> | undefined

async function powerUp() {
  loading('RFID模块初始化中')
  // Leaves the page time to draw: some readers block the phone while they start.
  await new Promise((resolve) => setTimeout(resolve, 400))
  const reader = await rfidReader()
  if (!holders) return hideLoading()
  try {
    if (!reader) throw new Error('RFID模块初始化失败')
    await reader.powerUp()
    hideLoading()
  } catch (error) {
    // The next screen tries again.
    power = undefined
    toast(textOf(error))
  }
}

function hold() {
  holders++
  power ??= powerUp()
}

function release() {
  if (--holders) return
  const up = power
  power = undefined
  void up?.then(async () => (holders ? undefined : (await rfidReader())?.powerDown())).catch(console.debug)
}

/** A card is known by the end of its tag's number. */
export const cardNumberOf = (tag: string) => tag.slice(-8).toUpperCase()

/**
 * Reads car cards with the reader of a handheld device.
 * @param type kind of the field that asks; only fields for cards ("3") and pages start the reader
 * @param pulled runs when the device's trigger is pulled over the page, unless a card is being read
 */
export function useRfidReader(type?: string | null, pulled?: () => unknown) {
  let scan: AbortController | undefined
  let lastClickTime = 0

  if (!type || type === '3') {
    onMounted(hold)
    onBeforeUnmount(release)
  }
  if (pulled) {
    const isSeen = useOnTop()
    onBeforeUnmount(onTrigger(() => void (isSeen() && !scan && pulled())))
  }
  onBeforeUnmount(() => {
    if (scan) hideLoading()
    scan?.abort()
  })

  return {
    /** The number of one tag; nothing when none was read, and then the user knows why. */
    async startScanAction(): Promise<string | undefined> {
      const reader = await rfidReader()
      if (!reader) return void toast('RFID模块未初始化成功')
      loading('读取中...请将卡片贴近设备')
      const mine = (scan = new AbortController())
      try {
        const tag = await reader.read(mine.signal)
        if (mine.signal.aborted) return
        hideLoading()
        return tag
      } catch (error) {
        if (!mine.signal.aborted) toast(textOf(error))
      } finally {
        if (scan === mine) scan = undefined
      }
    },
    async stopScanAction() {
      const reader = await rfidReader()
      if (!reader) return toast('RFID模块未初始化成功')
      await reader.stop().catch((error: unknown) => toast(textOf(error)))
    },
    /** False, with a word to the user, when the last tap that counted is less than six seconds old. */
    throttleLy() {
      const now = Date.now()
      if (now - lastClickTime <= 6000) {
        toast('点击太频繁了')
        return false
      }
      lastClickTime = now
      return true
    },
  }
}
