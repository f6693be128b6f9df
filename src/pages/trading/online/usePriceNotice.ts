import { onScopeDispose, watch } from 'vue'

import { ask } from '@/frame'

/** In ten thousand yuan. From here on a slip of the unit costs much. */
const LARGE = 50

/** Asks to look twice at a large price, once it has been typed to its end. */
export function usePriceNotice(price: () => string | null | undefined, name: string) {
  let timer: ReturnType<typeof setTimeout> | undefined
  watch(price, (wan, former) => {
    clearTimeout(timer)
    if (!(Number(wan) >= LARGE) || wan === former) return
    const text = `${name}已达${wan}万元，请确认金额单位为万元`
    timer = setTimeout(() => void ask({ title: '金额提示', text, yes: '知道了', no: null }), 800)
  })
  onScopeDispose(() => clearTimeout(timer))
}
