import dayjs from 'dayjs'

import { happening } from '../happenings'
import { hexId, TIME } from '../make'
import { balanceOf, KINDS, linesOf, moveMoney } from '../records/accounts'
import {
  type BankBook,
  bankBooks,
  checkPassword,
  type Dealer,
  dealers,
  printOf,
  type Registration,
} from '../records/dealers'
import { type Ask, merchantSide, refuse, serve, told } from '../serve'
import { table } from '../tables'

/** Of his own merchant alone, by his membership or by his bank book. */
function own({ user, body }: Ask, by: 'id' | 'joinId' = 'id'): Dealer {
  const dealer = dealers.find(user.merchantId)
  const isHis = dealer && body[by] === (by === 'id' ? dealer.bankBookId : dealer.id)
  if (!merchantSide(user) || !isHis) refuse('您没有权限进行此操作')
  return dealer!.auditStatus === '1' ? dealer! : refuse('您还未加入经销平台')
}
function opened(ask: Ask) {
  const dealer = own(ask)
  return ['1', '6'].includes(dealer.elecAccountStatus) ? dealer : refuse('请先开通电子账户')
}

/** Where money arrives that is to stand on the account. */
const accountNumber = ({ balanceAcctId }: Dealer) => `331066001880${balanceAcctId}`
const holderOf = ({ regType, idCardName, licenseCompanyName }: Registration) =>
  (regType === '0' ? idCardName : licenseCompanyName) ?? ''
const bookOf = (dealer: Dealer) => {
  const { free, waiting } = balanceOf(dealer.merchantId)
  const { regType, subjectType, accountType, isBankBinding, isPassword, balanceAcctId, registration } = dealer
  return {
    ...registration,
    id: dealer.bankBookId,
    regType,
    subjectType,
    accountType,
    isBankBinding,
    isPassword,
    balanceAcctId,
    settledAmount: free / 100,
    settAmount: waiting / 100,
    bankName: holderOf(registration),
    relAcctNo: accountNumber(dealer),
  }
}

const PAPERS: Record<string, string[]> = {
  0: ['idCardFrontMediaId', 'idCardBackMediaId', 'idCardName', 'idCardNum'],
  1: ['licenseMediaId', 'licenseCompanyName', 'licenseCode', 'legalCardFrontMediaId', 'legalCardName'],
}
function registered(body: Registration) {
  const missing = (PAPERS[body.regType ?? ''] ?? refuse('注册类型有误')).some((field) => !body[field])
  if (missing || !/^\d+$/.test(body.bankAcctNo ?? '')) refuse('注册资料不完整')
  return body
}
const isOf = (book: BankBook, { regType, ...one }: Registration) =>
  regType === '0'
    ? book.regType === '0' && book.idCardNum === one.idCardNum
    : book.regType === '1' && book.licenseCode === one.licenseCode

interface Card {
  bankName?: string
  bankAcctNo?: string
  bankCode?: string
  contactMobileNumber?: string
}
/** A card in the holder's name; that of a business may be its owner's. */
function checkCard(card: Card, holder: Registration, needsBank: boolean) {
  const { regType, subjectType, accountType, legalCardName } = holder
  const names = [
    holderOf(holder),
    ...(regType === '1' && subjectType === '2' && accountType === '1' ? [legalCardName] : []),
  ]
  if (!/^\d{12,19}$/.test(card.bankAcctNo ?? '')) refuse('银行卡号有误')
  if (!names.includes(card.bankName ?? '')) refuse('户名与电子账户的开户人不一致')
  if (needsBank && !card.bankCode) refuse('请选择开户总行')
}
type Held = Pick<BankBook, 'regType' | 'subjectType' | 'accountType'>
const isPublic = ({ regType, subjectType, accountType }: Held) =>
  regType === '1' && (subjectType === '1' || accountType === '2')

const isPassword = (text: unknown) => /^\d{6}$/.test(String(text)) || refuse('交易密码应为6位数字')
/** Codes on their way to the phones that accounts are registered with. */
const codes = table<{ bankBookId: string; phone: string; wrong: number }>('bankBookId', () => [])
const CODE = '1234'

/** Yuan with its fen, and nothing else. */
function fenOf(amount: unknown) {
  const text = String(amount ?? '')
  if (!/^\d+(\.\d{1,2})?$/.test(text) || Number(text) <= 0) refuse('提现金额有误')
  return Math.round(Number(text) * 100)
}

serve('/bank', {
  'POST getRegbank': (ask) => {
    const dealer = own(ask, 'joinId')
    if (!['0', '2', '4'].includes(dealer.elecAccountStatus)) refuse('电子账户已开通或正在开通')
    const registration = registered(ask.body)
    const { regType, subjectType, accountType } = registration as Record<string, string>
    Object.assign(dealer, { registration, regType, subjectType, accountType, elecAccountStatus: '3' })
    return told('提交成功，请等待银行审核')
  },
  'POST getRegbankClient': (ask) => {
    own(ask, 'joinId')
    const registration = registered(ask.body)
    const former = bankBooks.rows.find((book) => isOf(book, registration))
    if (former && ['1', '2', '3'].includes(former.electStatus)) refuse('卖方电子账户已开通或正在开通')
    if (former) bankBooks.remove(former)
    const id = hexId('bank book', registration.idCardNum ?? registration.licenseCode ?? '')
    const { bankAcctNo: _, ...book } = registration as unknown as BankBook
    bankBooks.add({ ...book, id, electStatus: '1', balanceAcctId: '', bankAcctNo: null })
    return told('提交成功，请等待银行审核')
  },
  'POST selectElectronicAccountInfo': (ask) => bookOf(own(ask, 'joinId')),
  'POST deleteBalanceAccts': (ask) => {
    const dealer = own(ask, 'joinId')
    const { free, waiting } = balanceOf(dealer.merchantId)
    if (free || waiting) refuse('账户仍有余额，不能注销')
    dealer.elecAccountStatus = '5'
    return told('注销已提交')
  },

  'POST bindABankCard': (ask) => {
    const dealer = opened(ask)
    if (dealer.isBankBinding === '0') refuse('已绑定银行卡')
    checkCard(ask.body, { ...dealer.registration, regType: dealer.regType }, isPublic(dealer))
    dealer.isBankBinding = '0'
    dealer.registration = { ...dealer.registration, bankAcctNo: ask.body.bankAcctNo }
    return told('绑定成功')
  },
  'POST bankCardByClient': ({ user, body }) => {
    if (!merchantSide(user) || dealers.find(user.merchantId)?.elecAccountStatus !== '1') refuse('请先开通电子账户')
    const book = bankBooks.find(body.id) ?? refuse('电子账户不存在')
    if (book.electStatus !== '2') refuse('当前状态不能绑定银行卡')
    checkCard(body, book as unknown as Registration, isPublic(book))
    const balanceAcctId = `88${hexId(book.id).replace(/\D/g, '').slice(0, 8)}`
    Object.assign(book, { electStatus: '3', bankAcctNo: body.bankAcctNo, balanceAcctId })
    return told('绑定成功')
  },

  'POST setAPassword': (ask) => {
    const dealer = opened(ask)
    if (dealer.isPassword === '0') refuse('已设置交易密码')
    isPassword(ask.body.paymentPassword)
    Object.assign(dealer, { isPassword: '0', password: printOf(ask.body.paymentPassword) })
    return told('交易密码设置成功')
  },
  'POST selectPassword': (ask) => {
    checkPassword(opened(ask), ask.body.paymentPassword)
    return told('密码正确')
  },
  'POST updatePassword': (ask) => {
    const dealer = opened(ask)
    checkPassword(dealer, ask.body.paymentPassword)
    isPassword(ask.body.newPassWord)
    dealer.password = printOf(ask.body.newPassWord)
    return told('交易密码修改成功')
  },
  'POST sendForgetPassWordSms': (ask) => {
    const { bankBookId, registration } = opened(ask)
    const phone = String(ask.body.contactMobileNumber)
    if (phone !== registration.contactMobileNumber) refuse('手机号与电子账户注册手机号不一致')
    const former = codes.find(bankBookId)
    if (former) codes.remove(former)
    codes.add({ bankBookId, phone, wrong: 0 })
    return told('验证码已发送')
  },
  'POST forgetPassWord': (ask) => {
    const dealer = opened(ask)
    const { code, contactMobileNumber, paymentPassword } = ask.body
    const sent = codes.find(dealer.bankBookId)
    if (!sent || sent.phone !== contactMobileNumber || sent.wrong >= 5) refuse('验证码已失效，请重新获取')
    if (code !== CODE) {
      sent!.wrong++
      refuse('验证码错误')
    }
    isPassword(paymentPassword)
    codes.remove(sent!)
    Object.assign(dealer, { isPassword: '0', password: printOf(paymentPassword), wrong: 0 })
    return told('交易密码重置成功')
  },

  'POST withdrawals': (ask) => {
    const dealer = opened(ask)
    const fen = fenOf(ask.body.withdrawalAmount)
    if (dealer.isBankBinding === '1') refuse('请先绑定银行卡')
    if (fen > balanceOf(dealer.merchantId).free) refuse('超出可提现金额')
    checkPassword(dealer, ask.body.paymentPassword)
    moveMoney(dealer.merchantId, 1, fen)
    return told('提现申请已提交，预计两小时内到账')
  },
  'POST selectAccountDetails': (ask) => {
    const { merchantId } = own(ask, 'joinId')
    const { createTime, operationType } = ask.body
    let balance = 0
    const lines = [...linesOf(merchantId)]
      .reverse()
      .map(({ kind, free, waiting, createdAt }) => {
        balance += free + waiting
        return { kind, amount: free + waiting, balance, createdAt }
      })
      .filter(({ createdAt }) => createdAt.startsWith(String(createTime).slice(0, 7)))
      .reverse()
    const sum = (sign: 1 | -1) =>
      lines.reduce((total, { amount }) => total + (Math.sign(amount) === sign ? amount : 0), 0)
    return {
      monthTotal: { income: sum(1) / 100, disburse: sum(-1) / 100, surplus: (sum(1) + sum(-1)) / 100 },
      list: lines
        .filter(({ kind }) => (operationType ?? '') === '' || String(kind) === operationType)
        .map((line) => ({
          operationType: KINDS[line.kind],
          amount: line.amount / 100,
          balanceAmount: line.balance / 100,
          dateTime: dayjs(line.createdAt).format(TIME),
        })),
    }
  },
})

const named = ({ merchantName }: Dealer) => merchantName
const inState =
  (...states: string[]) =>
  () =>
    dealers.rows.filter(({ elecAccountStatus }) => states.includes(elecAccountStatus))
happening('accountApproved', {
  title: '银行：通过电子账户注册',
  among: inState('3'),
  text: named,
  act: (dealer) =>
    void Object.assign(dealer, { elecAccountStatus: '1', isBankBinding: '1', isPassword: '1', isRedDot: '1' }),
})
happening('accountRejected', {
  title: '银行：退回电子账户注册',
  among: inState('3'),
  text: named,
  act: (dealer) => void (dealer.elecAccountStatus = '4'),
})
happening('accountClosed', {
  title: '银行：确认注销电子账户',
  among: inState('5'),
  text: named,
  act: (dealer) => void (dealer.elecAccountStatus = '2'),
})
happening('accountLimited', {
  title: '银行：暂停电子账户的交易',
  among: inState('1'),
  text: named,
  act: (dealer) => void (dealer.elecAccountStatus = '6'),
})
happening('accountReleased', {
  title: '银行：恢复电子账户的交易',
  among: inState('6'),
  text: named,
  act: (dealer) => void (dealer.elecAccountStatus = '1'),
})
happening('transferArrives', {
  title: '银行：转账10000元到电子账户',
  among: inState('1'),
  text: named,
  act: ({ merchantId }) => moveMoney(merchantId, 0, 1_000_000),
})

const sellers = () => bankBooks.rows.filter(({ electStatus }) => electStatus === '1')
const seller = ({ idCardName, licenseCompanyName }: BankBook) => idCardName ?? licenseCompanyName ?? ''
happening('sellerApproved', {
  title: '银行：通过卖方电子账户注册',
  among: sellers,
  text: seller,
  act: (book) => void (book.electStatus = '2'),
})
happening('sellerRejected', {
  title: '银行：退回卖方电子账户注册',
  among: sellers,
  text: seller,
  act: (book) => void (book.electStatus = '4'),
})
