import { refuse } from '../ask'
import { hexId, newId, now } from '../make'
import { table } from '../tables'
import { conditionOf, merchants, merchantsOf } from './merchants'
import type { User } from './users'

/** A merchant's place on the dealer platform, with his electronic account. Money stands in fen. */
export interface Dealer {
  merchantId: string
  marketId: string
  merchantName: string
  /** His membership. */
  id: string
  companyId: string
  companyName: string
  auditStatus: string
  auditRejectCause: string | null
  /** "1" open, "3" to be bound to a card. */
  elecAccountStatus: string
  balanceAcctId: string
  bankBookId: string
  /** "1": none yet. */
  isPassword: string
  isRedDot: string
  regType: string
  subjectType: string
  accountType: string
  password: string
  /** What he may spend or withdraw, and what waits for its settlement. */
  available: number
  waiting: number
}

export const TRADE_PASSWORD = '123456'

/** What is not in order, by its name in `conditions`. */
const CONDITIONS: Record<string, Partial<Dealer>> = {
  'no card': { elecAccountStatus: '3' },
  'no password': { isPassword: '1', password: '' },
  rejected: { auditStatus: '2', auditRejectCause: '营业执照照片不清晰' },
  'little money': { available: 120_000 },
}

export const dealers = table<Dealer>('merchantId', () =>
  merchants.rows.flatMap(({ merchantId, marketId, merchantName }) => {
    const condition = conditionOf('trading', merchantId)
    if (condition === 'none') return []
    const first = merchantsOf('671')[0]?.merchantId === merchantId
    const dealer: Dealer = {
      merchantId,
      marketId,
      merchantName,
      id: first ? 'join-1' : hexId('join', merchantId),
      companyId: `company-${marketId}`,
      companyName: companiesOf(marketId)[0]!.companyName,
      auditStatus: '1',
      auditRejectCause: null,
      elecAccountStatus: '1',
      balanceAcctId: first ? '6710000188' : `${hexId('account', merchantId).replace(/\D/g, '')}0000000000`.slice(0, 10),
      bankBookId: first ? 'book-1' : hexId('book', merchantId),
      isPassword: '0',
      isRedDot: '0',
      regType: '1',
      subjectType: '1',
      accountType: '1',
      password: TRADE_PASSWORD,
      available: 500_000_000,
      waiting: 0,
      ...CONDITIONS[condition ?? ''],
    }
    return [dealer]
  }),
)

/** Firms of the dealer platform. */
export const companiesOf = (marketId: string) =>
  ['钱江二手车经销有限公司', '远航汽车经销有限公司'].map((companyName, index) => ({
    companyId: index ? `company-${marketId}-${index + 1}` : `company-${marketId}`,
    companyName,
    licenseUrl: '/host/papers/company.jpg',
    licenseNum: `9133010${index}MA2GXK5A1T`,
    corporatePhone: '0571-88016800',
    companyAddress: '浙江省杭州市滨江区江南大道88号',
    marketId,
  }))

/** One movement on a merchant's account; the sum of all lines is what stands there. */
export interface BillLine {
  id: string
  merchantId: string
  /** "2" 收车, "3" 销售, "4" 收车退款, "5" 销售退款 … */
  kind: string
  /** In fen; what leaves the account is negative. */
  amount: number
  orderId: string
  createdAt: string
}
export const billLines = table<BillLine>('id', () => [])

const EFFECTS = {
  2: ['available', -1],
  4: ['available', 1],
  3: ['waiting', 1],
  5: ['waiting', -1],
} as const

/** The only way in which deals move money. */
export function moveMoney(merchantId: string, kind: keyof typeof EFFECTS, fen: number, orderId: string) {
  const dealer = dealers.find(merchantId) ?? refuse('未开通电子账户')
  const [field, sign] = EFFECTS[kind]
  if (sign < 0 && field === 'available' && dealer.available < fen) refuse('账户余额不足')
  dealer[field] += sign * fen
  billLines.add({
    id: newId(),
    merchantId,
    kind: String(kind),
    amount: sign * fen,
    orderId,
    createdAt: now(),
  })
}

/** The account of the user's merchant, opened with its password where money moves. */
export function accountOf(user: User, password?: unknown) {
  const dealer = dealers.find(user.merchantId)
  if (dealer?.auditStatus !== '1' || dealer.elecAccountStatus !== '1') refuse('请先开通电子账户')
  if (password !== undefined && (dealer.isPassword === '1' || password !== dealer.password)) refuse('交易密码错误')
  return dealer
}

/** Somebody who sells to dealers, as the bank knows him. */
export interface BankBook {
  id: string
  /** "0" a person, "1" a company. */
  regType: string
  /** "0" none, "1" being opened, "2" without a card, "3" open, "4" failed. */
  electStatus: string
  balanceAcctId: string
  bankAcctNo: string | null
  subjectType: string
  accountType: string
  contactMobileNumber: string
  idCardName?: string
  idCardNum?: string
  idCardFront?: string
  idCardBack?: string
  licenseCompanyName?: string
  licenseCode?: string
  licenseUrl?: string
  licenseCompanyAddress?: string
}

export const bankBooks = table<BankBook>('id', () => {
  const book = (name: string, electStatus: string, own: Partial<BankBook>): BankBook => ({
    id: hexId('bank book', name),
    regType: '0',
    electStatus,
    balanceAcctId: electStatus === '3' ? `88${hexId(name).replace(/\D/g, '').slice(0, 8)}` : '',
    bankAcctNo: electStatus === '3' ? '6222021202041701234' : null,
    subjectType: '2',
    accountType: '2',
    contactMobileNumber: '13857101234',
    ...own,
  })
  const person = (idCardName: string, idCardNum: string, electStatus: string) =>
    book(idCardName, electStatus, {
      idCardName,
      idCardNum,
      idCardFront: '/host/papers/idCard.jpg',
      idCardBack: '/host/papers/idCard.jpg',
    })
  return [
    person('方雅琴', '330102198811052420', '3'),
    person('陈立群', '330106198506121210', '3'),
    person('孙伟', '330106199001010011', '1'),
    person('钱莉', '330106199001010022', '2'),
    person('赵强', '330106199001010033', '4'),
    book('杭州雅琴文化有限公司', '3', {
      regType: '1',
      subjectType: '1',
      accountType: '1',
      licenseCompanyName: '杭州雅琴文化有限公司',
      licenseCode: '91330108MA2H1KQX7P',
      licenseUrl: '/host/papers/company.jpg',
      licenseCompanyAddress: '浙江省杭州市滨江区长河街道滨安路650号',
    }),
  ]
})
