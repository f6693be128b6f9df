import { table } from '../tables'

export interface Market {
  marketId: string
  marketName: string
  /** What stands before certificate numbers. */
  marketAbbreviation: string
  cliqueId: string
  cliqueName: string
  province: string
  city: string
  marketPhone: string
}

export const CLIQUES = { east: '澜驭华东车市集团', north: '澜驭华北车市集团' }

export const markets = table<Market>('marketId', () => {
  const market = (clique: keyof typeof CLIQUES, marketId: string, marketName: string, place: string, short: string) => {
    const [province = '', city = ''] = place.split(' ')
    return {
      marketId,
      marketName,
      marketAbbreviation: short,
      cliqueId: clique === 'east' ? 'c1' : 'c2',
      cliqueName: CLIQUES[clique],
      province,
      city,
      marketPhone: '0571-88016800',
    }
  }
  return [
    market('east', '671', '钱江二手车市场', '浙江省 杭州市', 'QJ'),
    market('east', 'caf', '清河名车广场', '浙江省 宁波市', 'QH'),
    market('east', 'fb9', '申城二手车交易中心', '上海市 上海市', 'SC'),
    market('east', '2ae', '金陵二手车市场', '江苏省 南京市', 'JL'),
    market('north', 'bf1', '石门二手车市场', '河北省 石家庄市', 'SM'),
    market('north', '453', '泉城二手车市场', '山东省 济南市', 'QC'),
    // They look closely at who enters a car: at arrears, and at parking fees.
    market('east', 'd25', '镜湖二手车市场', '浙江省 绍兴市', 'JH'),
    market('north', 'dlh', '星海二手车市场', '辽宁省 大连市', 'XH'),
    // A new market: no merchants, no inspection goods.
    market('north', '09b', '京南二手车市场', '北京市 北京市', 'JN'),
  ]
})

/** The switches of a market as its pages read them; texts, and several of them mean yes by "0". */
export type MarketSettings = Record<string, string>

const COMMON = {
  isWechatCarSource: '1',
  isIndicators: '0',
  isTemporaryCar: '1',
  isBusinessCar: '1',
  isMonthCar: '1',
}
const SWITCHES = [
  // The points shop is open.
  'isNotShopping',
  'openSysSugPrice',
  'isIndexAbnormal',
  'isPreTransfer',
  'isCustomerManagement',
  'isInventorySystem',
  'keyCabinetSystem',
  'isMarketAutohome',
  'isMarketSellAutohome',
  'isFinancialSystem',
]
const COLUMNS = ['671', 'caf', 'fb9', 'd25', 'dlh']
/** Written in the order of these markets; the others go by the first. */
const SERVICE: Record<string, string> = {
  isOutInvoice: '001',
  isCardOpen: '001',
  isTestCardOpen: '001',
  isPaymentExamine: '001',
  isWisdomInvoice: '010',
  isOpenTesting: '010',
  isSellSystem: '101',
  bankClearType: '200',
  sellSystemOpenAuth: '100',
  isWholesaleSale: '101',
  isWholesaleSaleUser: '001',
  isMarketMember: '010',
  isMerchantMember: '010',
  isAgencyMember: '010',
  isTaxJoin: '101',
  ...Object.fromEntries(SWITCHES.map((name) => [name, '101'])),
  // The entry of cars.
  isCarRecordType: '10100',
  isIndexControlSystem: '10110',
  isIndexInput: '10100',
  isTestBlack: '11010',
  isOverflow: '10000',
  isCardOverflow: '11011',
  unpaidBlockEntry: '00001',
  isUploadTestReport: '10101',
  isCarDetection: '00100',
  isDetection: '00000',
  isRelocation: '01111',
  merchantSelfMoveVerify: '10000',
  merchantSelfMoveOpen: '11000',
}
const IN_OUT: Record<string, string> = {
  isInExamine: '010',
  isOutExamine: '010',
  isShelfExamine: '011',
  isCardOpen: '001',
  isTakeOutPicture: '100',
  isTakeInPicture: '10000',
}

const ofMarket = (values: Record<string, string>, marketId: string): MarketSettings => {
  const column = Math.max(0, COLUMNS.indexOf(marketId))
  return Object.fromEntries(Object.entries(values).map(([name, codes]) => [name, codes[column] ?? codes[0] ?? '']))
}

/** Whose inspections a market sells. */
const COMPANIES: Record<string, string> = { caf: '', fb9: '1,4', d25: '', dlh: '1' }

interface SettingsRecord {
  marketId: string
  service: MarketSettings
  inOut: MarketSettings
}
/** Service settings and the rules of the stock, by market. Tests and later areas may change them. */
export const marketSettings = table<SettingsRecord>('marketId', () =>
  markets.rows.map(({ marketId, marketName }) => ({
    marketId,
    service: {
      marketId,
      marketName,
      testingCompany: COMPANIES[marketId] ?? '1,3,5',
      ...COMMON,
      ...ofMarket(SERVICE, marketId),
    },
    inOut: { marketId, ...ofMarket(IN_OUT, marketId) },
  })),
)

export const serviceOf = (marketId: string): MarketSettings => marketSettings.find(marketId)?.service ?? {}
export const inOutOf = (marketId: string): MarketSettings => marketSettings.find(marketId)?.inOut ?? {}
