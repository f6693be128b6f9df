import type { PurchaseOrder } from '@/api/companyCar'
import { isPhone, verifyFunc } from '@/common/checks'
import { wanToYuan, yuanToWan } from '@/common/money'
import { type Check, checksWhen, empty } from '@/composables/useForm'
import type { Party } from '@/shared/party/party'

import { accountingIds } from './acquisition'

const text = null as string | null

/** The second step: price and seller. Amounts stand in ten thousand yuan. */
export const newPriceStep = () => ({
  id: text,
  marketId: text,
  merchantId: text,
  joinId: text,
  companyId: text,
  carId: text,
  brandName: text,
  seriesName: text,
  styleName: text,
  brandId: text,
  seriesId: text,
  styleId: text,
  vin: text,
  orderType: text,
  isCarBuyType: text,
  isCarEnterSys: text,
  buyPrice: text,
  /** The part of it that is borrowed. */
  allocationAmount: text,
  /** "0" a person, "1" a company. */
  sellerType: '0' as string | null,
  sellerIdentityFront: text,
  sellerIdentityBack: text,
  sellerName: text,
  sellerCode: text,
  sellerAddress: text,
  sellerPhone: text,
  businessLicenseUrl: text,
  companyName: text,
  businessLicense: text,
  /** "1": the car is registered to the buyer already. */
  isInvoiceTransfer: '0' as string | null,
  isInvoice: text,
  regCertificateUrl: text,
  invoiceTransferUrl: text,
  invoiceTime: '' as string | null,
  invoiceNumber: text,
  /** The deposit: all of the price. */
  ensureAmount: text,
  paymentAccount: text,
  paymentAccountName: text,
  isCarBuyInvoice: '1' as string | null,
})
export type PriceStep = ReturnType<typeof newPriceStep>

export const SELLER: Party<PriceStep> = {
  word: '卖方',
  kind: 'sellerType',
  front: 'sellerIdentityFront',
  back: 'sellerIdentityBack',
  licence: 'businessLicenseUrl',
  person: { name: 'sellerName', number: 'sellerCode', address: 'sellerAddress', phone: 'sellerPhone' },
  company: { name: 'companyName', number: 'businessLicense', address: 'sellerAddress', phone: 'sellerPhone' },
  also: ['paymentAccount', 'paymentAccountName'],
}

/** A time that nobody has set. */
export const NO_TIME = '0001-01-01 00:00:00'
const MONEY = ['buyPrice', 'ensureAmount', 'allocationAmount'] as const

export function priceFrom(order: PurchaseOrder): Partial<PriceStep> {
  const given: Record<string, unknown> = { ...order }
  for (const key of MONEY) if (!verifyFunc(given[key])) given[key] = yuanToWan(given[key] as number)
  if (order.buyTypeWay === '1') given.ensureAmount = given.buyPrice
  if (given.invoiceTime === NO_TIME) given.invoiceTime = ''
  const fields = Object.keys(newPriceStep()).filter((key) => key !== 'id' && !verifyFunc(given[key]))
  return Object.fromEntries(fields.map((key) => [key, String(given[key])]))
}

const inYuan = (amount: string | null) => (amount === null || amount === '' ? amount : wanToYuan(amount))
export function priceBody(record: PriceStep, order: PurchaseOrder) {
  const isTransferred = record.isInvoiceTransfer === '1'
  /** Of another way of buying nothing stays. */
  const only = (way: string, amount: string | null) => (order.buyTypeWay === way || !amount ? inYuan(amount) : 0)
  return {
    ...record,
    // Taken back with the choice.
    ...(!isTransferred && { invoiceNumber: '', regCertificateUrl: '', invoiceTransferUrl: '' }),
    buyPrice: wanToYuan(record.buyPrice),
    ensureAmount: only('1', record.ensureAmount),
    allocationAmount: only('2', record.allocationAmount),
    buyTypeWay: order.buyTypeWay,
    carStatus: null,
    auditStatus: null,
    // Or the order could never be cancelled; an issued invoice stays.
    isInvoice: isTransferred || order.invoiceId ? '1' : '0',
    invoiceTime: isTransferred && record.invoiceTime !== NO_TIME ? record.invoiceTime || null : null,
    ...accountingIds(order),
  }
}

/** `mode`: "0" on account, "1" with a deposit, "2" with a loan. `most`: what may be borrowed. */
export function priceChecks(mode: () => string | null | undefined): Check<PriceStep>[] {
  const when = checksWhen<PriceStep>
  const isOpen = ({ isInvoiceTransfer }: PriceStep) => isInvoiceTransfer !== '1'
  const papers = '请上传身份证照片正面+反面'
  return [
    [empty('buyPrice'), '请输入收购价'],
    ...when(
      ({ sellerType }) => sellerType === '0',
      ...when(isOpen, [empty('sellerIdentityFront', 'sellerIdentityBack'), papers]),
      [empty('sellerName'), '请输入卖方姓名'],
      [empty('sellerCode'), '请输入卖方证件号码'],
    ),
    ...when(
      ({ sellerType }) => sellerType === '1',
      ...when(isOpen, [empty('businessLicenseUrl'), '请上传营业执照照片']),
      [empty('companyName'), '请输入企业名称'],
      [empty('businessLicense'), '请输入营业执照号码'],
    ),
    [empty('sellerAddress'), '请输入卖方地址'],
    [empty('sellerPhone'), '请输入卖方电话'],
    ...when(
      () => mode() === '1',
      [empty('paymentAccount'), '请输入付款账户'],
      [empty('paymentAccountName'), '请输入账户名'],
    ),
    ...when(
      ({ isInvoiceTransfer }) => mode() === '0' && isInvoiceTransfer === '1',
      [empty('invoiceNumber'), '请输入发票号'],
      [empty('invoiceTime'), '请选择开票日期'],
      [empty('regCertificateUrl'), '请上传机动车登记证书'],
      [empty('invoiceTransferUrl'), '请上传过户发票'],
    ),
    [({ buyPrice }) => !(Number(buyPrice) > 0), '请正确输入收购价', 'buyPrice'],
    [({ sellerPhone }) => !isPhone(sellerPhone), '请正确输入卖方电话', 'sellerPhone'],
  ]
}
