/** What dealers' deals hold for single markets. */
export const trading = {
  /** Merchants there have merchants of a second level below them. */
  secondMerchantMarkets: ['09b', 'feb'],
}
