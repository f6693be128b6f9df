import { getSellCompanyById } from '@/api/company'
import { getCompanyCarById, getCompanyCarPendById } from '@/api/companyCar'
import { isPhone } from '@/common/checks'
import type { Wait } from '@/composables/useForm'
import type { DealOrder } from '@/shared/invoice/bodies'
import type { InvoiceForm } from '@/shared/invoice/checks'
import { fillParty, PARTIES } from '@/shared/invoice/parties'
import type { InvoiceField, InvoiceRecord } from '@/shared/invoice/record'

export interface Locked {
  side: 'buy' | 'sell'
  fields: InvoiceField[]
}
/** In which fields an order names the other side: kind; front, back, name, number, phone and address; the same of a company. */
interface Names {
  kind: string
  person: string
  company: string
}
const ONLINE: Record<string, Names> = {
  0: {
    kind: 'sellerType',
    person: 'sellerIdentityFront sellerIdentityBack sellerName sellerCode sellerPhone sellerAddress',
    company: 'businessLicenseUrl companyName businessLicense sellerPhone sellerAddress',
  },
  1: {
    kind: 'buyType',
    person: 'buyIdentityFront buyIdentityBack buyName buyCode buyPhone buyAddress',
    company: 'businessLicenseUrl companyName businessLicense buyPhone buyAddress',
  },
}
const COMPANY = 'corporateUrl corporateName corporateCode phoneNum corporateAddr'
const BANK: Record<string, Names> = {
  0: {
    kind: 'bodyType',
    person: 'ownerFrontUrl ownerBackUrl ownerName ownerIdNum ownerPhoneNum ownerAddr',
    company: COMPANY,
  },
  1: {
    kind: 'bodyType',
    person: 'ownerFrontUrl ownerBackUrl customerName customerIdNum customerPhone customerAddr',
    company: COMPANY,
  },
}

async function orderOf({ buySellOrderNo, bankClearType }: DealOrder, marketId: string, carId?: string) {
  const id = buySellOrderNo!
  if (bankClearType === '0') return (await getCompanyCarById({ id, marketId, carId }))?.result?.orderInfo
  return (await getCompanyCarPendById({ id, marketId: marketId || null }))?.result
}

/**
 * Fills in the parties of a dealer's order: on one side he himself, as a company whose fields stay locked, on the
 * other his seller or buyer. Gives the locked side with its fields: what his company lacks must be typed.
 */
export async function fillDealOrder(
  record: InvoiceRecord,
  order: DealOrder,
  { form, carId, wait }: { form: InvoiceForm; carId?: string; wait: Wait },
): Promise<Locked | undefined> {
  const isPurchase = order.buySellType === '0'
  if (!isPurchase && order.buySellType !== '1') return
  // Without a mode the one-page form knows no order; the stepped form takes it for an online one.
  if (!order.bankClearType && form !== 'step') return
  const found = await wait(orderOf(order, record.marketId, carId))
  if (!found) return
  Object.assign(record, { drawerType: '01', reverseIssueMark: isPurchase ? '1' : '0' })

  const other = isPurchase ? 'sell' : 'buy'
  const { kind, front, back, licence, person } = PARTIES[other]
  const names = (order.bankClearType === '0' ? BANK : ONLINE)[order.buySellType!]!
  const isCompany = found[names.kind] === '1'
  const identity = [person.name, person.number, person.phone!, person.address]
  const fields = isCompany ? [licence, ...identity] : [front, back, ...identity]
  const values = (isCompany ? names.company : names.person).split(' ').map((name) => found[name])
  fillParty(other, record, {
    [kind]: isCompany ? '2' : '1',
    ...Object.fromEntries(fields.map((field, index) => [field, values[index]])),
  })

  const own = isPurchase ? 'buy' : 'sell'
  const company = (await wait(getSellCompanyById({ companyId: String(found.companyId ?? '') })))?.result
  if (!company) return
  const dealer = PARTIES[own]
  Object.assign(record, {
    [dealer.kind]: '2',
    [dealer.licence]: company.licenseUrl ?? '',
    [dealer.person.number]: company.licenseNum ?? '',
    [dealer.person.name]: company.companyName ?? '',
    [dealer.person.phone!]: company.corporatePhone ?? '',
    [dealer.person.address]: company.companyAddress ?? '',
  })
  const { kind: ownKind, licence: ownLicence } = dealer
  const { name, number, phone, address } = dealer.person
  const held = [ownLicence, name, number, address].filter((field) => record[field])
  return { side: own, fields: [ownKind, ...held, ...(isPhone(record[phone!]) ? [phone!] : [])] }
}
