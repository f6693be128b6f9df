import type { PurchaseOrder, SaleOrder } from '@/api/companyCar'
import { isPhone, verifyFunc } from '@/common/checks'
import { wanToYuan, yuanToWan } from '@/common/money'
import { type Check, checksWhen, empty } from '@/composables/useForm'
import type { Party } from '@/shared/party/party'
import type { MarketService } from '@/store'

import { accountingIds } from './acquisition'

const text = null as string | null

/** What a sale takes over from the purchase of its car. */
const FROM_PURCHASE = {
  companyId: text,
  joinId: text,
  buyTypeWay: text,
  buyPrice: text,
  carId: text,
  vin: text,
  brandName: text,
  seriesName: text,
  styleName: text,
  currentPlateNumber: text,
  mileage: text,
  displacement: text,
  isTurboCharger: text,
  licensedAt: text,
  carType: text,
  passengerCommercialType: text,
  isCarType: text,
  nameplateUrl: text,
  drivingLicenseUrl: text,
  brandType: text,
  vehicleType: text,
  engineNumber: text,
  drivingLicenseAddress: text,
  exteriorColorName: text,
  linkMan: text,
  linkPhone: text,
}
/** A sale in the online ledger. Its own amounts stand in ten thousand yuan. */
export const newOnlineSale = () => ({
  id: text,
  buyOrderId: text,
  orderType: '1' as string | null,
  sellCarStatus: text,
  sellAuditStatus: text,
  marketId: text,
  merchantId: text,
  ...FROM_PURCHASE,
  testingCompany: text,
  transactionPrice: text,
  /** "1" the whole price, "3" a mortgage. */
  transactionType: '1' as string | null,
  depositAmount: text,
  downPaymentAmount: text,
  depositPaymentVoucherUrl: text,
  paymentCompany: text,
  descriptionDelivery: '0' as string | null,
  otherDescriptionDelivery: text,
  /** "0" a person, "1" a company. */
  buyType: '0' as string | null,
  buyIdentityFront: text,
  buyIdentityBack: text,
  buyName: text,
  buyCode: text,
  buyAddress: text,
  buyPhone: text,
  businessLicenseUrl: text,
  companyName: text,
  businessLicense: text,
  salesOrderUrl: text,
  salesContractUrl: text,
  mortgageContractUrl: text,
  signatureUrl: text,
  isCarSaleInvoice: '1' as string | null,
})
export type OnlineSale = ReturnType<typeof newOnlineSale>

export const BUYER: Party<OnlineSale> = {
  word: '买方',
  kind: 'buyType',
  front: 'buyIdentityFront',
  back: 'buyIdentityBack',
  licence: 'businessLicenseUrl',
  person: { name: 'buyName', number: 'buyCode', address: 'buyAddress', phone: 'buyPhone' },
  company: { name: 'companyName', number: 'businessLicense', address: 'buyAddress', phone: 'buyPhone' },
}

const asText = (value: unknown) => (verifyFunc(value) ? null : String(value))

export function takePurchase(record: OnlineSale, purchase: PurchaseOrder) {
  for (const key of Object.keys(FROM_PURCHASE) as (keyof typeof FROM_PURCHASE)[]) record[key] ||= asText(purchase[key])
}

const MONEY = ['transactionPrice', 'depositAmount', 'downPaymentAmount'] as const
export function takeSale(record: OnlineSale, order: SaleOrder) {
  const own = ['id', 'orderType', 'sellAuditStatus', 'sellCarStatus']
  const keys = (Object.keys(record) as (keyof OnlineSale)[]).filter((key) => !own.includes(key))
  for (const key of keys) if (!verifyFunc(order[key])) record[key] = String(order[key])
  for (const key of MONEY) if (!verifyFunc(order[key])) record[key] = String(yuanToWan(order[key]))
}

/** `source`: the order that is changed, or the purchase that a new one goes on from. */
export function saleBody(record: OnlineSale, submits: boolean, source?: object) {
  const isMortgaged = record.transactionType === '3'
  return {
    ...record,
    transactionPrice: wanToYuan(record.transactionPrice),
    depositAmount: wanToYuan(record.depositAmount),
    // What belongs to a choice that was taken back goes with it.
    downPaymentAmount: isMortgaged ? wanToYuan(record.downPaymentAmount) : 0,
    mortgageContractUrl: isMortgaged ? record.mortgageContractUrl : '',
    otherDescriptionDelivery: record.descriptionDelivery === '1' ? record.otherDescriptionDelivery : '',
    sellCarStatus: submits ? '1' : record.id ? null : '0',
    sellAuditStatus: submits ? '0' : null,
    ...accountingIds(source),
  }
}

export function saleChecks(market: () => MarketService): Check<OnlineSale>[] {
  const when = checksWhen<OnlineSale>
  const papers = '请上传身份证照片正面+反面'
  /** Offered by "1", and demanded by "0". */
  const demands = (name: string) => market()[name] === '1' && market()[`${name}IsRequired`] === '0'
  return [
    [empty('transactionPrice'), '请输入交易价'],
    ...when(
      () => market().salesPayVoucherIsRequired !== '1',
      [empty('depositPaymentVoucherUrl'), '请上传定金付款凭证'],
    ),
    ...when(
      ({ buyType }) => buyType === '0',
      [empty('buyIdentityFront'), papers],
      [empty('buyIdentityBack'), papers],
      [empty('buyName'), '请输入买方姓名'],
      [empty('buyCode'), '请输入买方证件号码'],
    ),
    ...when(
      ({ buyType }) => buyType === '1',
      [empty('businessLicenseUrl'), '请上传营业执照照片'],
      [empty('companyName'), '请输入企业名称'],
      [empty('businessLicense'), '请输入营业执照号码'],
    ),
    [empty('buyAddress'), '请输入买方地址'],
    [empty('buyPhone'), '请输入买方电话'],
    [({ buyPhone }) => !isPhone(buyPhone), '请正确输入买方电话', 'buyPhone'],
    ...when(() => demands('marketSalesOrder'), [empty('salesOrderUrl'), '请上传委托销售单']),
    ...when(() => demands('marketSalesContract'), [empty('salesContractUrl'), '请上传销售合同']),
    ...when(
      ({ transactionType }) => transactionType === '3',
      [
        ({ mortgageContractUrl }) => market().mortgageContractIsRequired === '0' && !mortgageContractUrl,
        '请上传按揭合同',
        'mortgageContractUrl',
      ],
      [empty('downPaymentAmount'), '请输入首付金额'],
    ),
    [({ transactionPrice }) => !(Number(transactionPrice) > 0), '请输入正确交易价', 'transactionPrice'],
    [
      ({ transactionPrice, transactionType, depositAmount, downPaymentAmount }) =>
        wanToYuan(transactionPrice) <
        wanToYuan(depositAmount) + (transactionType === '3' ? wanToYuan(downPaymentAmount) : 0),
      '定金与首付金额不能超过交易价',
      'depositAmount',
    ],
  ]
}
