import type { Identity } from '@/api/bank'
import { verifyFunc } from '@/common/checks'
import { type Check, checksWhen, empty } from '@/composables/useForm'
import { config } from '@/config'
import type { ReadField } from '@/pictures/reading'
import { me } from '@/session/me'

type Text = string | null
const none = null as Text

/** What an electronic account is registered with: of a person (`regType` "0") or of a company ("1"). */
export const blankRegistration = (regUserType: '0' | '1', joinId: Text) => ({
  id: none,
  /** "1": of somebody who sells to the merchant. */
  regUserType,
  marketId: me.marketId as Text,
  merchantId: me.merchantId as Text,
  joinId,
  regType: '0',
  idCardFront: none,
  idCardFrontMediaId: none,
  idCardBack: none,
  idCardBackMediaId: none,
  idCardNum: none,
  idCardName: none,
  idCardStartTime: none,
  idCardEndTime: none,
  /** Of this and the like, "1" means valid without an end. */
  idCardType: '0',
  licenseUrl: none,
  licenseMediaId: none,
  licenseCode: none,
  subjectType: '1',
  merchantAbbr: regUserType === '0' ? (me.merchantName as Text) : none,
  licenseCompanyName: none,
  licenseCompanyAddress: none,
  licenseStartTime: none,
  licenseEndTime: none,
  licenseType: '0',
  accountType: '2',
  bankAcctNo: none,
  bankBranchCode: none,
  bankCode: none,
  bankCodeName: none,
  /** The holder's name. */
  bankName: none,
  orgCertCopy: none,
  orgCertCopyMediaId: none,
  orgCertNumber: none,
  orgCertStartTime: none,
  orgCertEndTime: none,
  orgCertType: '0',
  taxCertCopy: none,
  taxCertCopyMediaId: none,
  taxCertCopyNumber: none,
  legalCardName: none,
  legalCardType: '1',
  legalCardFront: none,
  legalCardBack: none,
  legalCardFrontMediaId: none,
  legalCardBackMediaId: none,
  legalCardNumber: none,
  legalCardValidType: '0',
  legalCardStartTime: none,
  legalCardEndTime: none,
  legalMobileNumber: none,
  contactMobileNumber: none,
  contactEmail: none,
})
export type Registration = ReturnType<typeof blankRegistration>
type Field = keyof Registration

export const LEGAL_PAPERS = [
  ['1', '中国大陆居民-身份证'],
  ['2', '其他国家或地区居民-护照'],
  ['3', '中国香港居民–来往内地通行证'],
  ['4', '中国澳门居民–来往内地通行证'],
  ['5', '中国台湾居民–来往大陆通行证'],
] as const

/** A licence of the new kind; an older one comes with two more certificates. */
export const isNewLicence = ({ licenseCode }: Registration) => licenseCode?.length === 18
/** A person and a private account name no bank. */
const isPrivate = ({ regType, accountType }: Registration) => regType === '0' || accountType === '1'
export const namesBank = (record: Registration) => !config.isSellSystemModifyBankCode || !isPrivate(record)

const dated = (type: Field, start: Field, end: Field, from: string, to: string): Check<Registration>[] =>
  checksWhen<Registration>((record) => record[type] === '0', [empty(start), from], [empty(end), to])
const isNoNumber = ({ bankAcctNo }: Registration) => !/^\d+$/.test(bankAcctNo ?? '')
const noBank = (record: Registration) => namesBank(record) && verifyFunc(record.bankCode)
const BANK = '请输入开户银行，并选择搜索结果'

const PERSON: Check<Registration>[] = [
  [empty('idCardFront'), '请上传身份证(人像面)'],
  [empty('idCardFrontMediaId'), '缺少身份证正面mediaId，请重新上传身份证(人像面)', 'idCardFront'],
  [empty('idCardBack'), '请上传身份证(国徽面)'],
  [empty('idCardBackMediaId'), '缺少身份证反面mediaId，请重新上传身份证(国徽面)', 'idCardBack'],
  [empty('idCardNum'), '请输入证件号码'],
  [empty('idCardName'), '请输入证件名称'],
  [empty('idCardType'), '请选择是否长期'],
  ...dated('idCardType', 'idCardStartTime', 'idCardEndTime', '请选择证件有效期开始', '请选择证件有效期结束'),
  [empty('bankName'), '请输入开户名称'],
  [empty('bankAcctNo'), '请输入银行账号'],
  [isNoNumber, '银行账号格式不正确', 'bankAcctNo'],
  [noBank, BANK, 'bankCodeName'],
  [empty('contactMobileNumber'), '请输入手机号'],
]
const CERTIFICATES = checksWhen<Registration>(
  (record) => !isNewLicence(record),
  [empty('orgCertCopy'), '请上传组织机构代码证照片'],
  [empty('orgCertCopyMediaId'), '缺少组织机构代码证照片mediaId，请重新上传组织机构代码证照片', 'orgCertCopy'],
  [empty('orgCertNumber'), '请输入组织机构代码'],
  [empty('orgCertType'), '请选择组织机构代码是否长期'],
  ...dated(
    'orgCertType',
    'orgCertStartTime',
    'orgCertEndTime',
    '请选择组织机构代码有效开始时间',
    '请选择组织机构代码有效结束时间',
  ),
  [empty('taxCertCopy'), '请上传税务登记证照片'],
  [empty('taxCertCopyMediaId'), '缺少税务登记证照片mediaId，请重新上传税务登记证照片', 'taxCertCopy'],
  [empty('taxCertCopyNumber'), '请输入税务登记号'],
)
const COMPANY: Check<Registration>[] = [
  [empty('licenseUrl'), '请上传营业执照照片'],
  [empty('licenseMediaId'), '缺少营业执照mediaId，请重新上传营业执照照片', 'licenseUrl'],
  [empty('merchantAbbr'), '请输入商户简称'],
  [empty('licenseCode'), '请输入营业执照注册号'],
  [empty('licenseCompanyName'), '请输入营业执照公司名称'],
  [empty('licenseType'), '请选择营业期限是否长期'],
  ...dated('licenseType', 'licenseStartTime', 'licenseEndTime', '请选择营业期限有效期开始', '请选择营业期限有效期结束'),
  ...CERTIFICATES,
  [empty('accountType'), '请选择账户类型'],
  [empty('bankAcctNo'), '请输入银行账号'],
  [isNoNumber, '银行账号格式不正确', 'bankAcctNo'],
  [noBank, config.isSellSystemModifyBankCode ? '请输入开户总行，并选择搜索结果' : BANK, 'bankCodeName'],
  [empty('legalCardFront'), '请上传法人身份证(人像面)'],
  [empty('legalCardFrontMediaId'), '缺少法人身份证正面mediaId，请重新上传身份证(人像面)', 'legalCardFront'],
  [empty('legalCardBack'), '请上传法人身份证(国徽面)'],
  [empty('legalCardBackMediaId'), '缺少法人身份证反面mediaId，请重新上传身份证(国徽面)', 'legalCardBack'],
  [empty('legalCardNumber'), '请输入法人证件号码'],
  [empty('legalCardName'), '请输入法人证件姓名'],
  [empty('legalCardValidType'), '请选择法人证件是否⻓期'],
  ...dated(
    'legalCardValidType',
    'legalCardStartTime',
    'legalCardEndTime',
    '请选择法人证件有效开始时间',
    '请选择法人证件有效结束时间',
  ),
  [
    ({ subjectType, legalMobileNumber }) => subjectType === '2' && !legalMobileNumber,
    '请输入法人手机号',
    'legalMobileNumber',
  ],
  [empty('contactMobileNumber'), '请输入联系人手机号'],
  [empty('contactEmail'), '请输入联系人邮箱'],
]
export const registrationChecks = [
  ...checksWhen<Registration>(({ regType }) => regType === '0', ...PERSON),
  ...checksWhen<Registration>(({ regType }) => regType === '1', ...COMPANY),
]

/** As the bank wants it. */
export function registrationBody(record: Registration): Registration {
  const bank = config.isSellSystemModifyBankCode && isPrivate(record)
  const codes = bank
    ? { bankCode: null, bankBranchCode: null, bankCodeName: null }
    : { bankBranchCode: record.bankCode }
  return { ...record, ...codes }
}

export const identityOf = (record: Registration): Identity =>
  record.regType === '1'
    ? { regType: '1', licenseCompanyName: record.licenseCompanyName, licenseCode: record.licenseCode }
    : { regType: '0', idCardName: record.idCardName, idCardNum: record.idCardNum }

/** The record as it was sent before; what it lacks keeps the form's own value. */
export function takeBook(record: Registration, book: object) {
  const held = book as Record<string, unknown>
  for (const field of Object.keys(record) as Field[])
    if (!verifyFunc(held[field])) Object.assign(record, { [field]: held[field] })
  if (!record.bankCodeName && held.bankingHouseName) record.bankCodeName = String(held.bankingHouseName)
}

const dayOf = (text?: Text) =>
  /^(\d{4})\D?(\d\d)\D?(\d\d)$/
    .exec(text ?? '')
    ?.slice(1)
    .join('-')
type Reads = Partial<Record<'name' | 'number' | 'start' | 'end' | 'address', Field>>
/** What a document says, under the fields of the slot that it was photographed for. */
export const fillFrom =
  (fields: Reads, long?: Field) =>
  (reading: ReadField[]): Partial<Registration> | false => {
    // The bank takes no picture that says nothing.
    if (!reading.length) return false
    const read = Object.fromEntries(reading.map(({ key, value }) => [key, value]))
    const found = {
      name: read.newMasterName,
      number: read.newMasterIdNum,
      start: dayOf(read.newIdCardStartTime),
      end: dayOf(read.newIdCardEndTime),
      address: read.newMasterAddress,
    }
    const filled = Object.entries(fields).filter(([name]) => found[name as keyof Reads])
    return {
      ...Object.fromEntries(filled.map(([name, field]) => [field, found[name as keyof Reads]])),
      ...(long && found.start && found.end && { [long]: '0' }),
    }
  }

/** The bank's id of a picture. */
export const mediaOf = (field: string) => (field === 'licenseUrl' ? 'licenseMediaId' : `${field}MediaId`)
