interface PriceTag {
  page: string
  /** Fields of the car that the page needs beside its id. */
  fields?: readonly ('orderSn' | 'fuelType' | 'marketId')[]
}

/** What the details of stock cars do differently from market to market. */
export const carDetail = {
  /** Their people may always set the state of a car, whatever it is. */
  freeStateMarkets: ['671', 'bf1', '681'],
  /** The same on the slim administrator's detail. */
  slimFreeStateMarkets: ['671', 'bf1'],
  /** They leave their approvals to the merchants. */
  merchantApprovalMarkets: ['caf', 'fb9'],
  /** Cars also leave them as "调拨" and "销售". */
  moreExitReasonMarkets: ['fb9'],

  /** Their partner certifies their cars, and shows it on a card of its own. */
  partnerCertificationMarkets: ['671'],

  /** Price tags with a design of their own. */
  priceTags: {
    671: { page: 'torvoPrintTwo/torvoPrintTwo' },
    686: { page: 'venloPrint/venloPrint' },
    '9b8': { page: 'quentaPrint/quentaPrint' },
    '2ae': { page: 'zalunPrint/zalunPrint' },
    d9a: { page: 'silkaPrint/silkaPrint' },
    '5e7': { page: 'morvaPrint/morvaPrint' },
    '88f': { page: 'lodraPrint/lodraPrint' },
    '8f8': { page: 'vaskoPrint/vaskoPrint' },
    dcc: { page: 'kirtaPrint/kirtaPrint' },
    bf1: { page: 'palvoPrint/palvoPrint' },
    dd8: { page: 'tesraPrint/tesraPrintA3' },
    '8ee': { page: 'fenwaPrint/fenwaPrint', fields: ['orderSn'] },
    '74a': { page: 'treboPrint/treboPrint', fields: ['fuelType'] },
  } as Record<string, PriceTag>,
  /** Their designs are not known to the detail of cars at the outside portal. */
  newerPriceTagMarkets: ['8ee', 'fb9', '74a'],
  /** They choose between the two general designs. */
  twoPriceTagMarkets: ['fb9'],
  /** What the older detail knows. */
  olderPriceTags: {
    671: { page: 'torvoPrint/torvoPrint' },
    686: { page: 'venloPrint/venloPrint' },
    '9b8': { page: 'quentaPrint/quentaPrint' },
    '2ae': { page: 'zalunPrint/zalunPrint' },
    d9a: { page: 'silkaPrint/silkaPrint' },
    '5e7': { page: 'morvaPrint/morvaPrint' },
  } as Record<string, PriceTag>,
}
