/** How cars from outside and the gates are treated from market to market. */
export const gates = {
  /** Business vehicles may pass for a quarter of an hour from when they are entered. */
  quarterHourPassMarkets: ['57c', '09b'],
  /** Cars from outside stay for a quarter of an hour here; nobody is asked. */
  fixedStayMarkets: ['caf'],
  /** Here they stay for two hours, which the form shows. */
  twoHourStayMarkets: ['fb9'],
  /** Merchants of these markets have verification codes of the other kind. */
  otherCodeMarkets: ['671'],
}
