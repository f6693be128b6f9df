import { ifCarCode02, isPhone, vinRolts } from '@/common/checks'
import { blank, type Check, checksWhen, empty } from '@/composables/useForm'
import { hasInvoiceRule } from '@/config/invoices'
import { power } from '@/session/power'

import type { DealOrder } from './bodies'
import { inUse, isPersonal, PARTIES, type Side } from './parties'
import { AGENCY_ROLE, goesToOffice, IDENTITY_CARD, type InvoiceRecord, MERCHANT_ROLE } from './record'

/** The forms in which invoices are entered: in steps with signing, on one page, and the two older ones. */
export type InvoiceForm = 'step' | 'final' | 'onePage' | 'change'

type Checks = Check<InvoiceRecord>[]
type Rule = Parameters<typeof hasInvoiceRule>[0]
const inMarkets = (rule: Rule, ...checks: Checks) =>
  checksWhen<InvoiceRecord>(({ marketId }) => hasInvoiceRule(rule, marketId), ...checks)
const isNumber = (text: unknown) => /^\d+(\.\d+)?$/.test(String(text ?? '').trim()) && Number(text) > 0

const belongs: Checks = [
  [empty('marketName'), '请选择所属市场'],
  [({ roleId }) => power('merchan') && !roleId, '请选择所属角色', 'roleId'],
  [({ roleName, merchantName }) => roleName === MERCHANT_ROLE && !merchantName, '请选择所属车商', 'merchantName'],
  [({ roleName, agencyName }) => roleName === AGENCY_ROLE && !agencyName, '请选择所属代办', 'agencyName'],
]
const serial: Checks = inMarkets('serialNumber', [blank('dmvOrderNo'), '请输入流水单号'])
const quota: Checks = [
  [
    ({ isIndicators, indicatorsIndexCode }) => isIndicators === '1' && !indicatorsIndexCode,
    '请输入或扫描指标编码',
    'indicatorsIndexCode',
  ],
]
const bothParties: Checks = inMarkets('bothParties', [empty('transBothImgUrl'), '请上传交易双方照片'])

const carKind: Checks = [
  [({ currentPlateNumber }) => !ifCarCode02(currentPlateNumber.trim()), '请输入正确车牌号', 'currentPlateNumber'],
  [empty('vehicleType'), '请输入车辆类型'],
  ...inMarkets('byDisplacement', [({ displacement }) => !isNumber(displacement), '请填写排量', 'displacement']),
  [empty('brandNumber'), '请输入品牌型号'],
  [blank('regDate'), '请选择行驶证注册日期'],
  [empty('address'), '请输入行驶证住址'],
  [empty('engineNumber'), '请输入发动机号'],
  [({ vin }) => !vinRolts(vin), '请正确输入车架号', 'vin'],
]
const EXPORT = ['转移待出口', '转让待出口']
/** Where the car will be registered. */
export const registration: Checks = [
  [empty('businessType'), '请选择业务类型'],
  [(record) => goesToOffice(record) && !record.intoDmv, '请选择转入车管所', 'intoDmv'],
  [
    ({ businessType, transferCity }) => businessType === '本地转出' && !transferCity,
    '请选择转入车管所',
    'transferCity',
  ],
]
const sale = (digital: boolean): Checks => [
  [empty('regCertificateNum'), '请输入登记证书号码'],
  ...registration,
  ...checksWhen<InvoiceRecord>(
    ({ businessType }) => digital && EXPORT.includes(businessType),
    [empty('intoDmv'), '请输入转入车管所'],
  ),
  [({ transactionPrice }) => !isNumber(transactionPrice), '请输入成交价格', 'transactionPrice'],
]

/** Buyer or seller. The older forms speak of him as a person always. */
function party(side: 'buy' | 'sell', form: InvoiceForm): Checks {
  const { word, person } = PARTIES[side]
  const digital = form === 'step' || form === 'final'
  const asPerson = (record: InvoiceRecord) => !digital || isPersonal(side, record)
  const credential = side === 'buy' ? 'buyerCredentialsType' : 'sellerCredentialsType'
  const hasCard = (record: InvoiceRecord) => digital && isPersonal(side, record) && record[credential] === IDENTITY_CARD
  const badPhone: Check<InvoiceRecord>[0] = (record) => !isPhone(record[person.phone!])
  const phone: Record<InvoiceForm, Checks> = {
    step: [[badPhone, `请输入11位${word}联系电话`, person.phone]],
    final: [[badPhone, `请输入11位${word}联系电话`, person.phone]],
    onePage: inMarkets('phones', [badPhone, `请正确输入${word}手机号`, person.phone]),
    change: [],
  }
  return [
    [empty(person.name), (record) => (asPerson(record) ? `请输入${word}姓名` : `请输入${word}企业名称`)],
    [empty(person.number), (record) => (asPerson(record) ? `请输入${word}证件号码` : `请输入${word}执照号码`)],
    ...checksWhen<InvoiceRecord>(hasCard, [
      (record) => record[person.number]?.length !== 18,
      `请正确输入${word}证件号码`,
      person.number,
    ]),
    ...(side === 'sell' ? inMarkets('byDisplacement', [empty('nationName'), '请选择民族']) : []),
    [empty(person.address), `请输入${word}地址`],
    ...phone[form],
  ]
}

/** An agent who takes part must be told of in full. */
function agent(side: Side): Checks {
  const { word, person } = PARTIES[side]
  return checksWhen<InvoiceRecord>(
    (record) => inUse(side, record),
    [empty(person.name), `请输入${word}姓名`],
    [empty(person.number), `请输入${word}证件号码`],
    [empty(person.address), `请输入${word}地址`],
    [(record) => !isPhone(record[person.phone!]), `请正确输入${word}联系方式`, person.phone],
  )
}

const handSignatures: Checks = inMarkets(
  'handSignatures',
  [empty('buySignUrl'), '请完成买方签名'],
  [empty('sellSignUrl'), '请完成卖方签名'],
)

interface About {
  /** Null for an invoice that is not stored yet. */
  invoiceId?: string | null
  order?: DealOrder
}

/** What a form tests, in the order in which it tells: by its steps, or all at once. */
export function invoiceChecks(form: InvoiceForm, about: About) {
  const trading: Checks = [[() => about.order?.buySellOrderNo && !about.order.buySellType, '缺少经销类型']]
  const photo =
    form === 'step' || form === 'final' ? checksWhen<InvoiceRecord>(() => !about.invoiceId, ...bothParties) : []
  const digital = form === 'step' || form === 'final'
  if (form === 'step')
    return [
      [...belongs, ...trading, ...carKind, ...serial, ...quota, ...sale(true)],
      [...belongs, ...trading, ...agent('sellAgency'), ...party('sell', form), ...photo],
      [...belongs, ...trading, ...agent('agency'), ...party('buy', form)],
    ]
  return [
    [
      ...belongs,
      ...serial,
      ...quota,
      ...party('buy', form),
      ...party('sell', form),
      ...photo,
      ...carKind,
      ...sale(digital),
      ...agent('agency'),
      ...agent('sellAgency'),
      ...(form === 'final' ? [...trading, ...handSignatures] : []),
    ],
  ]
}
