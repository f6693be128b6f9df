import { computed, reactive, ref, shallowRef } from 'vue'

import { type ContractTemplate, remoteAuthorization, type SigningRequest } from '@/api/signContract'
import { isPhone } from '@/common/checks'
import { hideLoading, loading, toast } from '@/frame'
import { resultOf } from '@/server/request'
import { isPersonal, PARTIES, type Side } from '@/shared/invoice/parties'
import type { InvoiceRecord } from '@/shared/invoice/record'
import type { MarketService } from '@/store/service'

import { getSelectedContObjs, getSigners } from './signers'

/** Who may have to sign, in the order of their codes, and what is said of each. */
export const SIGNERS = [
  { side: 'sell', code: '1', name: '卖方本人', phone: '卖方手机号', key: 'sellerPhone' },
  { side: 'buy', code: '2', name: '买方本人', phone: '买方手机号', key: 'buyerPhone' },
  { side: 'sellAgency', code: '3', name: '卖方代办', phone: '卖方代办手机号', key: 'sellerAgentPhone' },
  { side: 'agency', code: '4', name: '买方代办', phone: '买方代办手机号', key: 'buyerAgentPhone' },
] as const satisfies { side: Side; code: string; name: string; phone: string; key: keyof SigningRequest }[]

/** The contracts that the parties of an invoice sign on their own phones, and where they get their messages. */
export function useSigning(record: () => InvoiceRecord) {
  const templates = shallowRef<ContractTemplate[]>([])
  const chosen = ref<string[]>([])
  const typed = reactive<Partial<Record<Side, string>>>({})

  const signers = computed(() => getSigners(templates.value, chosen.value))
  const signs = (code: string) => signers.value.includes(code)
  /** That of the party, until somebody types another one. */
  const phoneOf = (side: Side) => typed[side] ?? record()[PARTIES[side].phone] ?? ''
  /** Companies sign without a message; only a seller has to be a person. */
  const phones = computed(() =>
    SIGNERS.filter(({ code, side }) => signs(code) && (side === 'sell' || isPersonal(side, record()))),
  )

  async function load() {
    const { marketId } = record()
    if (!marketId) return toast('请选择市场')
    loading()
    const found = resultOf(await remoteAuthorization({ marketId }))
    if (!found || marketId !== record().marketId) return
    hideLoading()
    templates.value = found
    if (!found.length) toast('未获取到签署模板')
    chosen.value = found.length === 1 ? [found[0]!.id] : chosen.value.filter((id) => found.some((one) => one.id === id))
  }

  function missing(): string | undefined {
    if (!chosen.value.length) return '请选择签字模版'
    if (!signers.value.length) return '签字模版未配置签署方'
    for (const { side, phone } of phones.value) {
      if (!isPhone(phoneOf(side))) return `${phone}格式不正确`
      if (side === 'sell' && !isPersonal(side, record())) return '卖方类型需为个人'
    }
  }

  return reactive({
    templates,
    chosen,
    selected: computed(() => getSelectedContObjs(templates.value, chosen.value)),
    phones,
    phoneOf,
    type: (side: Side, phone: string) => void (typed[side] = phone),
    load,
    missing,
    accepted() {
      const text = missing()
      if (text) toast(text)
      return !text
    },
    /** A stored invoice goes without its data: its parties are known on the server. */
    request(market: MarketService, own: Pick<SigningRequest, 'invoiceData' | 'invoiceId'>): SigningRequest {
      const isAsked = ({ side, code }: (typeof SIGNERS)[number]) =>
        signs(code) && (!own.invoiceData || side === 'sell' || isPersonal(side, record()))
      const numbers = Object.fromEntries(
        SIGNERS.map((signer) => [signer.key, isAsked(signer) ? phoneOf(signer.side) : null]),
      ) as Pick<SigningRequest, 'sellerPhone' | 'buyerPhone' | 'sellerAgentPhone' | 'buyerAgentPhone'>
      return {
        ...own,
        ...numbers,
        marketId: record().marketId,
        templateIdList: [...chosen.value],
        signatoryList: [...signers.value],
        isForceRemoteAuth: market.isForceRemoteAuth ?? null,
        authMethod: market.authMethod ?? null,
        sceneType: '1',
      }
    },
  })
}
export type SigningEntry = ReturnType<typeof useSigning>
