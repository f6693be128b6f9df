/** VINs of cars that are in no stock, by what is special about them. Any other one stands for one model. */
export const ARRIVALS = {
  twoModels: 'LSVAM4187C2100002',
  noModel: 'LSVAM4187C2100000',
  electric: 'LSVAM4187C2100030',
  warned: 'LSVAM4187C2100011',
  barred: 'LSVAM4187C2100012',
  /** The black list marks what concerns invoices with a code of its own. */
  warnedAtInvoice: 'LSVAM4187C2100021',
  barredAtInvoice: 'LSVAM4187C2100022',
}

const CAUSES = { warned: '公里数存疑', barred: '重大事故车' }
const listed = (vehicleType: string, limitStatus: string) => ({
  vehicleType,
  limitStatus,
  abnormalCauses: limitStatus === '1' ? CAUSES.barred : CAUSES.warned,
})
/** The markets' black list of cars from outside. */
export const BLACK_LIST: Record<string, ReturnType<typeof listed>> = {
  [ARRIVALS.warned]: listed('0', '0'),
  [ARRIVALS.barred]: listed('0', '1'),
  [ARRIVALS.warnedAtInvoice]: listed('1', '0'),
  [ARRIVALS.barredAtInvoice]: listed('1', '1'),
}

/** Stays in the market of unpaid fees that are told of; other plates owe nothing. */
export const STAYS: Record<string, { owed: boolean; inTime?: string; amount: number }> = {
  辽B00P10: { owed: false, inTime: '2024-01-05 08:30:00', amount: 10 },
  辽B00Q35: { owed: true, inTime: '2024-01-02 09:12:00', amount: 35 },
  辽B00R60: { owed: true, amount: 60 },
  HYA0008临: { owed: true, inTime: '2024-01-04 14:00:00', amount: 20 },
}
