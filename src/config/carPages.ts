import { settings as env } from './settings'

/** Addresses and market differences of the shared car pages and report cards. */
export const carPages = {
  /** The public web pages, where the report of an own inspection can be read. */
  webHost: env.VITE_WEB_HOST || 'https://www.example.com',
  /** The shop's web pages, to which shared links lead. */
  shopHost: env.VITE_SHOP_HOST ?? 'https://shop.example.com/',
  /** Opened by a report's button when the report has no address. */
  searchPage: env.VITE_SEARCH_PAGE ?? 'https://search.example.com',
  /** Draws the messenger's codes. */
  messengerCodeHost: env.VITE_MESSENGER_CODE_HOST ?? '/host',
  /** Stands in the middle of the codes on posters. */
  codeLogo: env.VITE_CODE_LOGO ?? `${env.VITE_STATIC_HOST ?? '/host/'}app/share/code-logo.png`,

  /** Their cars show no summary of the own inspection. */
  marketsWithoutSummary: ['671'],
  /** Markets whose name stands beside the inspection service's on its card. */
  coBrands: { '2ae': '金陵' } as Record<string, string>,
  /** What some markets say under the summary of an inspection, in place of the usual footnote. */
  inspectionNotices: {
    '453': [
      '本次检测为非拆解检测，未查询保险及维保记录；',
      '检测报告仅供参考，不作为交易凭证及索赔依据；',
      '购车前建议前往检测中心对车辆进行复检。',
    ],
  } as Record<string, string[]>,
}
