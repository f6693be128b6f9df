import { reactive, ref } from 'vue'

import { ask, toast } from '@/frame'
import { hasMessenger, openMiniProgram, type Version } from '@/phone/messenger'

import { payAddress, type PayWay } from './payment'

/** What the mini program hands back. */
export interface ProgramAnswer {
  /** 0: it was paid there. The order alone proves it. */
  code?: number
  orderId?: string
}

export interface PaymentSettings {
  /** The mini program that takes the money, and its page. Nothing: it cannot begin, and the user knows why. */
  program: () => Promise<{ id: string; path: string; type?: Version } | undefined>
  /** It has returned; with nothing when its answer cannot be read. */
  returned: (answer: ProgramAnswer | undefined) => unknown
  /** Has the server begin an online payment and gives the page for it; nothing after a refusal that was told. */
  begin: () => Promise<string | null | undefined>
}

function read(text: string): ProgramAnswer | undefined {
  try {
    return (JSON.parse(text) as ProgramAnswer | null) ?? undefined
  } catch {
    return
  }
}

/** Pays an order in one of two ways. Nothing is watched: the page asks for the order's state when the user is back. */
export function usePayment(settings: PaymentSettings) {
  const way = ref<PayWay>('W06')
  const locked = ref(false)
  const link = ref('')
  const busy = ref(false)

  async function payInMessenger() {
    const program = await settings.program()
    if (!program) return
    let text: string
    try {
      text = await openMiniProgram(program)
    } catch (error) {
      console.debug(error)
      if (await hasMessenger().catch(() => false)) toast('启动微信失败')
      else void ask({ text: '当前环境不支持微信操作!', yes: '知道了', no: null })
      return
    }
    const answer = read(text)
    if (answer?.code === 0) toast('支付成功')
    await settings.returned(answer)
  }

  /** Shows the page of a payment that has begun. */
  function show(address?: string | null) {
    link.value = payAddress(address)
    if (address && !link.value) toast('支付链接无效')
    return !!link.value
  }

  return reactive({
    way,
    /** The order's former payment decides the way. */
    locked,
    /** The page on which the user pays now. */
    link,
    busy,
    lock(used?: string | null) {
      if (used !== 'W06' && used !== 'A01') return
      way.value = used
      locked.value = true
    },
    show,
    hide: () => void (link.value = ''),
    /** One payment at a time, in the chosen way. */
    async pay() {
      if (busy.value) return
      busy.value = true
      try {
        if (way.value === 'W06') await payInMessenger()
        else show(await settings.begin())
      } finally {
        busy.value = false
      }
    },
  })
}
export type Payment = ReturnType<typeof usePayment>
