import { verifyFunc } from '@/common/checks'
import { setSessionid } from '@/common/ids'
import { type Check, checksWhen, empty } from '@/composables/useForm'
import { config } from '@/config'
import type { Party } from '@/shared/party/party'

const text = null as string | null

/** A purchase that is paid through the bank, as its form sends it. The phone makes its id. */
export const newPurchase = () => ({
  id: setSessionid(),
  marketId: text,
  merchantId: text,
  payChannel: text,
  companyId: text,
  joinId: text,
  carId: text,
  orderType: '0',
  licensePlate: text,
  brandName: text,
  seriesName: text,
  styleName: text,
  vin: text,
  buyDate: text,
  buyPrice: text,
  /** "0" a person, "1" a company. */
  bodyType: '0' as string | null,
  ownerFrontUrl: text,
  ownerBackUrl: text,
  ownerName: text,
  ownerIdNum: text,
  ownerAddr: text,
  ownerPhoneNum: text,
  corporateUrl: text,
  corporateCode: text,
  corporateName: text,
  corporateAddr: text,
  phoneNum: text,
  ownerBankNum: text,
  ownerBankName: text,
  orderNum: text,
  /** "0" the whole price, "1" in parts. */
  payType: text,
  payAmount: text,
  /** The server's id, once it is saved. */
  orderId: text,
})
export type Purchase = ReturnType<typeof newPurchase>

export const SELLER: Party<Purchase> = {
  word: '卖方',
  kind: 'bodyType',
  front: 'ownerFrontUrl',
  back: 'ownerBackUrl',
  licence: 'corporateUrl',
  person: { name: 'ownerName', number: 'ownerIdNum', address: 'ownerAddr', phone: 'ownerPhoneNum' },
  company: { name: 'corporateName', number: 'corporateCode', address: 'corporateAddr', phone: 'phoneNum' },
  also: ['ownerBankNum', 'ownerBankName'],
  address: config.uploadInvoicePreEntry,
}

const AMOUNT = /^([1-9]\d*|[1-9]\d{0,2}(,\d{3})+)(\.\d{1,2})?$|^0\.\d{1,2}$/
/** Whole yuan, at least one; "12.00" is a whole number too. */
export const isWholeAmount = (amount: unknown) =>
  AMOUNT.test(String(amount ?? '')) && Number.isInteger(Number(amount)) && Number(amount) > 0

/** What a payment comes to: the whole price, or this part of it. */
export const amountOf = ({ payType, payAmount, buyPrice }: Purchase) => Number(payType === '1' ? payAmount : buyPrice)

export const purchaseChecks = (pays: () => boolean): Check<Purchase>[] => [
  [empty('payChannel'), '未找到支付渠道'],
  [empty('companyId'), '未找到经销公司信息'],
  [empty('joinId'), '未找到经纪人信息'],
  [empty('carId'), '未找到车辆信息'],
  [empty('vin'), '车辆信息不全[请完善车架号]'],
  [empty('buyDate'), '请选择收购日期'],
  [empty('buyPrice'), '请输入收购价格'],
  [empty('ownerBankNum'), '请输入银行卡号'],
  [empty('payType'), '请选择支付方式'],
  ...checksWhen<Purchase>(
    ({ bodyType }) => bodyType === '0',
    [empty('ownerName'), '请输入卖方姓名'],
    [empty('ownerIdNum'), '请输入证件号码'],
  ),
  ...checksWhen<Purchase>(
    ({ bodyType }) => bodyType === '1',
    [empty('corporateCode'), '请输入执照号码'],
    [empty('corporateName'), '请输入企业名称'],
  ),
  [({ buyPrice }) => !isWholeAmount(buyPrice), '请输入正确收购价格', 'buyPrice'],
  ...checksWhen<Purchase>(
    ({ payType }) => payType === '1',
    [({ payAmount }) => pays() && verifyFunc(payAmount), '请输入本次付款金额', 'payAmount'],
    [
      ({ payAmount, buyPrice }) =>
        !verifyFunc(payAmount) && (!isWholeAmount(payAmount) || Number(payAmount) > Number(buyPrice)),
      '请输入正确付款金额',
      'payAmount',
    ],
  ),
]
