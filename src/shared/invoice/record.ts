import type { Codes } from '@/common/codes'

type Words<T extends string, All extends string = never> = T extends `${infer Word} ${infer Rest}`
  ? Words<Rest, All | Word>
  : All | T
const texts = <T extends string>(names: T) =>
  Object.fromEntries(names.split(' ').map((name) => [name, ''])) as Record<Words<T>, string>

/**
 * A used-car sale invoice as it is entered: `new…` and `buy…` is the buyer, `old…` and `sell…` the seller, `agency…`
 * the buyer's agent, `sellAgency…` the seller's. Several addresses of pictures are joined by ",".
 */
export const blankInvoice = () => ({
  ...texts('drawerType reverseIssueMark invoiceType'),
  // To whom it belongs.
  ...texts('marketName marketId roleId roleName merchantName merchantId dmvOrderNo agencyName agencyId'),
  ...texts('indicatorsIndexCode isIndicators isIndicatorsFlag'),
  // The buyer.
  ...texts('isBuyEnterprise buyRecordId buyIdCardPortraitPath buyIdCardNationalPath buyIdCardHeadPortraitPath'),
  ...texts('buySceneImgUrl buyBusinessLicensePath newMasterIdNum newMasterName nationName newMasterPhone'),
  ...texts('newMasterAddress buyIdCardInfo buyIdCardInfoPath newSigning newIdCardStartTime newIdCardEndTime'),
  ...texts('newMasterSex newMasterNation newMasterBirthday invoiceBuyVideoUrl buyEntrustImgUrl buySignUrl'),
  ...texts('buyerCredentialsType buyerNationalityRegion'),
  // The seller.
  ...texts('sellHoldPath isSellEnterprise sellRecordId sellIdCardPortraitPath sellIdCardNationalPath'),
  ...texts('sellIdCardHeadPortraitPath sellSceneImgUrl sellBusinessLicensePath oldMasterIdNum oldMasterName'),
  ...texts('oldMasterPhone oldMasterAddress sellIdCardInfo sellIdCardInfoPath oldMasterSex oldMasterNation'),
  ...texts('oldSigning oldIdCardStartTime oldIdCardEndTime oldMasterBirthday invoiceSellVideoUrl'),
  ...texts('sellEntrustImgUrl sellSignUrl sellInvoiceVoucherUrl sellerCredentialsType sellerNationalityRegion'),
  // The car.
  ...texts('drivingLicenseJustPath drivingLicenseBackPath carCertificateOfRegistrationPath currentPlateNumber'),
  ...texts('vehicleType brandNumber regDate natureUse address engineNumber vin regCertificateNum'),
  // Price and transfer.
  ...texts('transactionPrice actualPrice inventoryVehicles businessType intoDmv transferProvince transferCity'),
  ...texts('displacement displacementType invoiceImgUrl businessContractUrl'),
  // The buyer's agent.
  ...texts('isAgencyEnterprise agencyRecordId agencyPicPath agencyIdCardPortraitPath agencyIdCardNationalPath'),
  ...texts('agencyBusinessLicensePath agencyMasterName agencyMasterIdNum agencyMasterAddress agencyMasterPhone'),
  ...texts('agencyIdCardInfo agencyIdCardInfoPath agencyMasterSex agencyMasterNation agencySigning'),
  ...texts('agencyIdCardStartTime agencyIdCardEndTime agencyMasterBirthday'),
  // The seller's agent.
  ...texts('sellIsAgencyEnterprise sellAgencyIdCardHeadPortraitPath sellAgencyIdCardPortraitPath'),
  ...texts('sellAgencyIdCardNationalPath sellAgencyBusinessLicensePath sellAgencyMasterName'),
  ...texts('sellAgencyMasterIdNum sellAgencyMasterAddress sellAgencyMasterPhone sellAgencyIdCardInfoPath'),
  ...texts('sellagencyMasterSex sellagencyMasterNation sellagencySigning sellagencyIdCardStartTime'),
  ...texts('sellagencyIdCardEndTime sellagencyMasterBirthday'),
  ...texts('otherPath discountPrice chargeExplain transBothImgUrl'),
  drawerType: '03',
  reverseIssueMark: '0',
  invoiceType: '0',
  isIndicators: '0',
  isIndicatorsFlag: '0',
  isBuyEnterprise: '1',
  buyerCredentialsType: '201',
  buyerNationalityRegion: '156',
  isSellEnterprise: '1',
  sellerCredentialsType: '201',
  sellerNationalityRegion: '156',
  businessType: '本地过户',
  displacementType: 'L',
  isAgencyEnterprise: '1',
  sellIsAgencyEnterprise: '1',
  chargeExplain: null as string | null,
  transBothImgUrl: null as string | null,
})
export type InvoiceRecord = ReturnType<typeof blankInvoice>
export type InvoiceField = keyof InvoiceRecord

/** Who issues an invoice: a role in the market, and its merchant or agency. */
export const ISSUER = ['roleId', 'roleName', 'merchantName', 'merchantId', 'agencyName', 'agencyId'] as const
/** To whom an invoice belongs: the market, and who issues it there. */
export const ATTRIBUTION = ['marketName', 'marketId', ...ISSUER] as const
export type Attribution = Record<(typeof ATTRIBUTION)[number], string>
type Issuer = Record<(typeof ISSUER)[number], string>
/** The issuing roles of a market. */
export const MERCHANT_ROLE = '车商角色'
export const AGENCY_ROLE = '代办角色'

/** A merchant or an agency as the one issuer. The role list of the market gives the id of his role. */
export function issuedBy(isAgency: boolean, id: unknown, name: unknown, roleId = ''): Issuer {
  const [own, none] = [[String(id ?? ''), String(name ?? '')] as const, ['', ''] as const]
  const [merchantId, merchantName] = isAgency ? none : own
  const [agencyId, agencyName] = isAgency ? own : none
  return { roleId, roleName: isAgency ? AGENCY_ROLE : MERCHANT_ROLE, merchantId, merchantName, agencyId, agencyName }
}
/** Whom a stored invoice or draft was entered for. */
export const storedIssuer = (stored: Partial<Record<string, unknown>>) =>
  stored.isAgency === '1'
    ? issuedBy(true, stored.subCompanyId || stored.agencyId, stored.subCompanyName || stored.agencyName)
    : issuedBy(false, stored.merchantId || stored.subCompanyId, stored.merchantName || stored.subCompanyName)

export const CAR: InvoiceField[] = [
  ...(['drivingLicenseJustPath', 'drivingLicenseBackPath', 'carCertificateOfRegistrationPath'] as const),
  ...(['currentPlateNumber', 'vehicleType', 'brandNumber', 'regDate', 'natureUse', 'address'] as const),
  ...(['engineNumber', 'vin', 'regCertificateNum', 'displacement', 'inventoryVehicles'] as const),
]
/** What the record holds of its car, empty, when another one takes its place. */
export const anotherCar = (record: InvoiceRecord, vin: string | null | undefined) =>
  (record.vin && vin && vin !== record.vin
    ? Object.fromEntries(CAR.map((field) => [field, '']))
    : {}) as Partial<InvoiceRecord>

/** Displacements go with one decimal: "3" is 3.0 litres. */
export const litres = (amount: unknown) => {
  const number = Number.parseFloat(String(amount ?? ''))
  return number ? number.toFixed(1) : ''
}

const isFilled = (value: unknown) => !!value && value !== 'null'
const text = (value: unknown) => (isFilled(value) ? String(value) : '')
/** What a form takes of a stored invoice, draft or prepared transfer. What is empty there keeps the form's own value. */
export function fromStored(stored: Partial<Record<string, unknown>>): Partial<InvoiceRecord> {
  const named = (Object.keys(blankInvoice()) as InvoiceField[]).filter((field) => isFilled(stored[field]))
  // The number and its unit are stored as one.
  const [, displacement = '', unit] = /^([\d.]*)([LT]?)/.exec(text(stored.displacement)) ?? []
  return {
    isIndicators: '0',
    ...Object.fromEntries(named.map((field) => [field, String(stored[field])])),
    displacement,
    displacementType: unit || 'L',
    ...storedIssuer(stored),
  }
}

/** The older forms have no slot for these: a new invoice leaves them out, an edited one gives them back. */
export const LATER_FIELDS = (
  'drawerType reverseIssueMark invoiceType natureUse invoiceImgUrl businessContractUrl transBothImgUrl ' +
  'sellInvoiceVoucherUrl buySceneImgUrl buyEntrustImgUrl buySignUrl buyerNationalityRegion buyerCredentialsType ' +
  'sellSceneImgUrl sellEntrustImgUrl sellSignUrl sellerNationalityRegion sellerCredentialsType'
).split(' ') as InvoiceField[]

/** The car stays at, or comes to, one of the market's vehicle offices. */
export const goesToOffice = ({ businessType }: { businessType: string }) =>
  ['本地过户', '外地转入'].includes(businessType)

export const DRAWERS = [
  ['03', '二手车市场'],
  ['01', '二手车经销企业'],
] as const
export const DIRECTIONS = [
  ['0', '正向发票'],
  ['1', '反向发票'],
] as const
/** A person, or one of two kinds of companies that no rule tells apart. */
export const PARTY_KINDS = [
  ['1', '个人'],
  ['2', '企业'],
  ['3', '个体户'],
] as const

export const NATION_LIST = (
  '汉族 白族 保安族 布朗族 布依族 朝鲜族 达斡尔族 傣族 德昂族 东乡族 侗族 独龙族 俄罗斯族 ' +
  '鄂伦春族 鄂温克族 高山族 仡佬族 哈尼族 哈萨克族 阿昌族 赫哲族 回族 基诺族 京族 景颇族 ' +
  '柯尔克孜族 拉祜族 黎族 傈僳族 珞巴族 满族 毛南族 门巴族 蒙古族 苗族 仫佬族 纳西族 怒族 ' +
  '普米族 羌族 撒拉族 畲族 水族 塔吉克族 塔塔尔族 土家族 土族 佤族 维吾尔族 乌孜别克族 锡伯族 ' +
  '瑶族 彝族 裕固族 藏族 壮族 未识别民族 入籍外国人'
).split(' ')

/** The nation by what stands on a card, such as "回". */
export const nationOf = (text = '') => (text && NATION_LIST.find((nation) => nation.startsWith(text))) || ''

/** Countries and regions by their numbers in ISO 3166-1. */
export const COUNTRYS_SHUDIAN: Codes = [
  ['156', '中国'],
  ['344', '中国香港'],
  ['446', '中国澳门'],
  ['158', '中国台湾'],
  ['036', '澳大利亚'],
  ['124', '加拿大'],
  ['250', '法国'],
  ['276', '德国'],
  ['356', '印度'],
  ['392', '日本'],
  ['410', '韩国'],
  ['458', '马来西亚'],
  ['643', '俄罗斯'],
  ['702', '新加坡'],
  ['764', '泰国'],
  ['826', '英国'],
  ['840', '美国'],
  ['704', '越南'],
]
/** The resident identity card, whose number has 18 characters. */
export const IDENTITY_CARD = '201'
export const CRETYPE_SHUDIAN: Codes = [
  [IDENTITY_CARD, '居民身份证'],
  ['208', '外国护照'],
  ['210', '港澳居民来往内地通行证'],
  ['213', '台湾居民来往大陆通行证'],
  ['227', '中国护照'],
  ['233', '外国人永久居留身份证'],
]
