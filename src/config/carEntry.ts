import { listed as list, settings as env } from './settings'

/** What the entry of cars does differently from market to market. */
export const carEntry = {
  /** Their merchants hear nothing of the black list. */
  blackListSkipMarkets: ['caf', 'fb9'],
  /** The same where an inspection is ordered. */
  inspectionSkipMarkets: ['caf'],
  /** A contact is called at the merchant's number. */
  merchantPhoneMarkets: ['671'],
  /** A merchant in arrears enters no car. */
  moneybagMarkets: [env.VITE_LOG ? '09b' : 'd25'],
  /** Neither does one whose car owes parking fees, where the market has switched that on. */
  unpaidFeeMarkets: ['dlh', '09b'],
  /** They want every fixed view of a car. */
  ninePhotoMarkets: list(env.VITE_NINE_PHOTO_MARKETS),
  /** They want the price of the car when it was new. */
  guidePriceMarkets: list(env.VITE_GUIDE_PRICE_MARKETS),
  /** They take no car without the merchant's own inspection report. */
  ownReportMarkets: list(env.VITE_OWN_REPORT_MARKETS),
}
