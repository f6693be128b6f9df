import { computed, type Ref, shallowRef, watch } from 'vue'

import type { InvoiceDiscount, PartyRecord } from '@/api/invoice'

import { discountOf, discountsOf, issuerOf, type Membership, membershipOf, partiesOf, patiently } from './fee'
import type { Entry } from './start'

/** What the issuer has on record, what his invoices are less, and whether he pays from a balance. */
export function useIssuer({ record, wait }: Entry, isShown: () => boolean) {
  const parties = shallowRef<PartyRecord[]>()
  const discounts = shallowRef<InvoiceDiscount>()
  const membership = shallowRef<Membership>()
  const issuer = () => `${record.marketId} ${issuerOf(record).id}`

  async function learn<T>(fact: Ref<T | undefined>, ask: () => Promise<T | undefined>) {
    const asked = issuer()
    const found = fact.value ?? (await patiently(ask))
    if (asked === issuer()) fact.value = found
  }
  /** Asks for what is not known yet. */
  const ready = () =>
    Promise.all([
      learn(membership, () => membershipOf(record)),
      learn(parties, () => partiesOf(record)),
      learn(discounts, () => discountsOf(record)),
    ])
  watch(
    () => isShown() && issuer(),
    (known) => {
      parties.value = discounts.value = membership.value = undefined
      if (known) void wait(ready())
    },
  )

  return {
    parties,
    membership,
    ready,
    /** Nothing as long as it is not known; null when there is none. */
    discount: computed(
      () =>
        discounts.value &&
        discountOf(discounts.value, !!(record.buyRecordId || record.sellRecordId || record.agencyRecordId)),
    ),
  }
}
export type Issuer = ReturnType<typeof useIssuer>
