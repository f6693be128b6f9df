import { isPhone } from '@/common/checks'
import { setSessionid } from '@/common/ids'
import { type Check, checksWhen, empty } from '@/composables/useForm'
import { config } from '@/config'
import type { Party } from '@/shared/party/party'

const text = null as string | null

/** A sale that is paid through the bank. What was entered before stays when it is changed. */
export const SALE_FIELDS = {
  saleDate: text,
  finalPrice: text,
  fixedPrice: text,
  /** "0" the whole price, "1" a mortgage. */
  salePayType: '0' as string | null,
  mortgageCompany: text,
  firstPayMix: text,
  mortgageNum: text,
  mortgageAmount: text,
  firstPayAmount: text,
  monthAmount: text,
  transferType: '本地过户' as string | null,
  saleType: text,
  saleName: text,
  /** The customer record that the buyer comes from. */
  customer: text,
  customerPhone: text,
  customerName: text,
  customerIdNum: text,
  customerSource: text,
  customerProvince: text,
  customerCity: text,
  ownerFrontUrl: text,
  ownerBackUrl: text,
  /** "0" a person, "1" a company. */
  bodyType: '0' as string | null,
  phoneNum: text,
  corporateAddr: text,
  corporateCode: text,
  corporateName: text,
  corporateUrl: text,
  customerAddr: text,
}
export const newSale = () => ({
  id: setSessionid(),
  marketId: text,
  merchantId: text,
  payChannel: text,
  companyId: text,
  joinId: text,
  buyOrderId: text,
  carId: text,
  orderType: '1',
  licensePlate: text,
  brandName: text,
  seriesName: text,
  styleName: text,
  vin: text,
  ...SALE_FIELDS,
})
export type Sale = ReturnType<typeof newSale>

export const BUYER: Party<Sale> = {
  word: '买方',
  kind: 'bodyType',
  front: 'ownerFrontUrl',
  back: 'ownerBackUrl',
  licence: 'corporateUrl',
  person: { name: 'customerName', number: 'customerIdNum', address: 'customerAddr', phone: 'customerPhone' },
  company: { name: 'corporateName', number: 'corporateCode', address: 'corporateAddr', phone: 'phoneNum' },
  address: config.uploadInvoicePreEntry,
}

/** A positive amount with its fen at most. */
const isAmount = (amount: unknown) => /^(0|[1-9]\d*)(\.\d{1,2})?$/.test(String(amount ?? '')) && Number(amount) > 0
const isIdCard = (number: unknown) => /^(\d{15}|\d{17}[\dXx])$/.test(String(number ?? ''))
const wrong =
  (key: 'finalPrice' | 'fixedPrice' | 'mortgageAmount' | 'firstPayAmount' | 'monthAmount') => (sale: Sale) =>
    !isAmount(sale[key])

const mortgaged = ({ salePayType }: Sale) => salePayType === '1'
const person = ({ bodyType }: Sale) => bodyType === '0'
const company = ({ bodyType }: Sale) => bodyType === '1'

/** A sale that is changed is asked for its price and buyer alone: the rest may go empty. */
export function saleChecks(changes: boolean): Check<Sale>[] {
  const when = checksWhen<Sale>
  const fresh = (...checks: Check<Sale>[]) => (changes ? [] : checks)
  return [
    ...fresh([empty('buyOrderId'), '未找到收购订单ID']),
    [empty('payChannel'), '未找到支付渠道'],
    [empty('companyId'), '未找到经销公司信息'],
    [empty('joinId'), '未找到经纪人信息'],
    [empty('carId'), '未找到车辆信息'],
    [empty('vin'), '车辆信息不全[请完善车架号]'],
    ...fresh([empty('saleDate'), '请选择销售日期']),
    [empty('finalPrice'), '请输入成交价'],
    [empty('fixedPrice'), '请输入定金'],
    ...fresh(
      [empty('salePayType'), '请选择付款方式'],
      [empty('transferType'), '请选择过户方式'],
      [empty('saleType'), '请选择销售类型'],
      [empty('saleName'), '请输入销售'],
      ...when(
        mortgaged,
        [empty('mortgageCompany'), '请选择按揭公司'],
        [empty('firstPayMix'), '请选择首付比例'],
        [empty('mortgageNum'), '请选择按揭期数'],
        [empty('mortgageAmount'), '请输入按揭金额'],
        [empty('firstPayAmount'), '请输入首付金额'],
        [empty('monthAmount'), '请输入月供'],
      ),
    ),
    ...when(
      person,
      [empty('customerName'), '请完成买方姓名'],
      [empty('customerIdNum'), '请完成证件号码'],
      [empty('customerAddr'), '请输入买方地址'],
      [empty('customerPhone'), '请完成联系方式'],
    ),
    ...when(
      company,
      [empty('corporateCode'), '请输入执照号码'],
      [empty('corporateName'), '请输入企业名称'],
      [empty('corporateAddr'), '请输入企业地址'],
      [empty('phoneNum'), '请输入联系电话'],
    ),
    [wrong('finalPrice'), '请输入正确成交价', 'finalPrice'],
    [wrong('fixedPrice'), '请输入正确定金价格', 'fixedPrice'],
    ...fresh(
      ...when(
        mortgaged,
        [wrong('mortgageAmount'), '请输入正确按揭\u2fa6额', 'mortgageAmount'],
        [wrong('firstPayAmount'), '请输入正确首付金额', 'firstPayAmount'],
        [wrong('monthAmount'), '请输入正确\u2f49供金额', 'monthAmount'],
      ),
    ),
    ...when(
      person,
      [({ customerPhone }) => !isPhone(customerPhone), '请输入正确的联系方式', 'customerPhone'],
      [({ customerIdNum }) => !isIdCard(customerIdNum), '请输入正确的证件号码', 'customerIdNum'],
    ),
    ...when(company, [({ phoneNum }) => !isPhone(phoneNum), '请输入正确的联系方式', 'phoneNum']),
  ]
}
