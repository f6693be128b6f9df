import { getSellCompanyById } from '@/api/company'
import { getCompanyCarById, getCompanyCarPendById } from '@/api/companyCar'
import { isPhone } from '@/common/checks'
import type { DealOrder } from '@/shared/invoice/bodies'
import { PARTIES } from '@/shared/invoice/parties'
import type { InvoiceField } from '@/shared/invoice/record'

import type { Entry } from './start'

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
export async function fillDealOrder({ form, query, order, record, sources, wait }: Entry): Promise<Locked | undefined> {
  const isPurchase = order.buySellType === '0'
  if (!isPurchase && order.buySellType !== '1') return
  // Without a mode the one-page form knows no order; the stepped form takes it for an online one.
  const found = order.bankClearType || form === 'step' ? await wait(orderOf(order, record.marketId, query.carId)) : null
  if (found) {
    const other = isPurchase ? 'sell' : 'buy'
    const { kind, front, back, licence, person } = PARTIES[other]
    const names = (order.bankClearType === '0' ? BANK : ONLINE)[order.buySellType!]!
    const isCompany = found[names.kind] === '1'
    const identity = [person.name, person.number, person.phone!, person.address]
    const fields = isCompany ? [licence, ...identity] : [front, back, ...identity]
    const values = (isCompany ? names.company : names.person).split(' ').map((name) => found[name] || undefined)
    sources.offer('order', {
      drawerType: '01',
      reverseIssueMark: isPurchase ? '1' : '0',
      [kind]: isCompany ? '2' : '1',
      ...Object.fromEntries(fields.map((field, index) => [field, values[index]])),
    })
  }

  const side = isPurchase ? 'buy' : 'sell'
  const { kind, licence, person } = PARTIES[side]
  const { name, number, phone, address } = person
  const company = found && (await wait(getSellCompanyById({ companyId: String(found.companyId ?? '') })))?.result
  const own = company && {
    [licence]: company.licenseUrl ?? '',
    [number]: company.licenseNum ?? '',
    [name]: company.companyName ?? '',
    [phone!]: company.corporatePhone ?? '',
    [address]: company.companyAddress ?? '',
  }
  if (own) sources.offer('order', { [kind]: '2', ...own })
  // Who he is stands, also where his company cannot be asked.
  const given = own
    ? Object.keys(own).filter((field) => (field === phone ? isPhone(own[field]) : own[field]))
    : [licence, name, number]
  const held = (given as InvoiceField[]).filter((field) => record[field])
  return held.length ? { side, fields: [kind, ...held] } : undefined
}
