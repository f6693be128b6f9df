import { reactive } from 'vue'

import { captureView } from './capture'

/** The share sheet of a page of the shop, which opens with a picture of the page. */
export function useShopShare() {
  const sheet = reactive({
    show: false,
    shareMiniImg: null as string | null,
    async open() {
      sheet.shareMiniImg = await captureView()
      sheet.show = true
    },
    close: () => void (sheet.show = false),
  })
  return sheet
}
