import { computed, getCurrentInstance, reactive, shallowRef, watch } from 'vue'

import { inOutDetailed, type MarketService, serviceDetailed } from '@/api/market'
import { useTried } from '@/composables/useNextTry'
import { isUnasked } from '@/frame/unasked'
import { me } from '@/session/me'
import { token } from '@/session/token'
import { useService } from '@/store'

export interface MarketRules {
  /** What the market has switched on and what its stock approves, in one record. Empty until it is known. */
  readonly switches: MarketService
  /** "failed": something is not known, and was not to be had either. */
  readonly state: 'busy' | 'known' | 'failed'
  /** Why it failed, in the server's words. */
  readonly message: string
  /** At once when all is known; after a failure it asks again. False when that fails too. */
  ready(): Promise<boolean>
  /** Reads anew; what does not come stays as it was. */
  read(): Promise<boolean>
}

function rulesOf(id: string): MarketRules {
  const mine = token()
  const halves = [serviceDetailed, inOutDetailed].map((ask) => ({
    ask,
    result: undefined as MarketService | undefined,
  }))
  let reading: Promise<boolean> | undefined

  async function readOnce() {
    if (rules.state === 'failed' && !isUnasked()) rules.state = 'busy'
    const replies = await Promise.all(halves.map(({ ask }) => ask(id)))
    replies.forEach((reply, index) => {
      if (reply?.code === 200) halves[index]!.result = reply.result ?? {}
    })
    rules.switches = Object.assign({}, ...halves.map(({ result }) => result)) as MarketService
    rules.message = replies.find((reply) => reply && reply.code !== 200)?.message ?? ''
    rules.state = halves.every(({ result }) => result) ? 'known' : 'failed'
    // Pages also find those of the user's own market in the store.
    const { serviceDetailed: own, setServiceDetailed } = useService()
    if (id === me.marketId && mine === token()) setServiceDetailed({ ...own, ...rules.switches })
    return rules.state === 'known'
  }
  const rules = reactive({
    switches: {} as MarketService,
    state: 'busy' as MarketRules['state'],
    message: '',
    ready: async () => rules.state === 'known' || rules.read(),
    read: () => (reading ??= readOnce().finally(() => (reading = undefined))),
  })
  return rules
}

const NONE: MarketRules = {
  switches: {},
  state: 'known',
  message: '',
  ready: async () => true,
  read: async () => true,
}

function known(id: string | null | undefined): MarketRules {
  if (!id) return NONE
  const markets = useService().markets as Map<string, MarketRules>
  const key = `${id} ${token()}`
  const rules = markets.get(key) ?? rulesOf(id)
  markets.set(key, rules)
  return rules
}
/** What a page needs is read again until it is there; a refusal is an answer. */
const useReading = (rules: () => MarketRules) => useTried(async () => (await rules().read()) || rules().message)

/** The rules of a market: what this session knows of them is there at once, and is read anew behind the page. */
export function marketRules(id: string | null | undefined): MarketRules {
  const rules = known(id)
  void (getCurrentInstance() ? useReading(() => rules) : rules.read)()
  return rules
}

/** The same where the market may change, as in a form. */
export function useMarketRules(marketId: () => string | null | undefined): MarketRules {
  const rules = shallowRef(NONE)
  const read = useReading(() => rules.value)
  function follow(id: string | null | undefined) {
    rules.value = known(id)
    void read()
  }
  watch(marketId, follow, { immediate: true, flush: 'sync' })
  return reactive({
    switches: computed(() => rules.value.switches),
    state: computed(() => rules.value.state),
    message: computed(() => rules.value.message),
    ready: () => rules.value.ready(),
    read: () => rules.value.read(),
  })
}
