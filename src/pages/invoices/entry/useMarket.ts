import { watch } from 'vue'

import { hasInvoiceRule } from '@/config/invoices'
import { goesToOffice } from '@/shared/invoice/record'
import { useOffices } from '@/shared/invoice/useOffices'
import { useMarketRules } from '@/shared/market/marketRules'

import type { Entry } from './start'

/** What the invoice's market has switched on, its vehicle offices, and what it usually has. */
export function useMarket({ record, sources }: Entry, isShown: () => boolean) {
  const marketId = () => isShown() && record.marketId
  const rules = useMarketRules(() => record.marketId)
  const offices = useOffices(marketId, (intoDmv) => {
    if (goesToOffice(record)) sources.offer('market', { intoDmv })
  })
  function preset() {
    const { isIndicators, isIndicatorsDefault } = rules.switches
    record.isIndicatorsFlag = isIndicators ?? '0'
    sources.offer('market', { isIndicators: isIndicatorsDefault || '0' })
    if (hasInvoiceRule('byDisplacement', record.marketId)) sources.offer('market', { nationName: '汉族' })
  }
  watch(
    () => rules.state === 'known' && marketId(),
    (known) => void (known && preset()),
    { flush: 'sync' },
  )

  return {
    rules,
    offices,
    preset,
    changeBusinessType(businessType: string) {
      if (businessType === record.businessType) return
      const noOffice = hasInvoiceRule('exportWithoutOffice', record.marketId)
      const presets: Record<string, string> = {
        转移待出口: '转移待出口',
        转让待出口: noOffice ? '.' : '转让待出口',
      }
      const [only, ...others] = (goesToOffice({ businessType }) && offices.result) || []
      const intoDmv = presets[businessType] ?? (others.length ? '' : (only?.name ?? ''))
      Object.assign(record, { businessType, intoDmv, transferProvince: '', transferCity: '' })
    },
  }
}
export type Market = ReturnType<typeof useMarket>
