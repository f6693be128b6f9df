import type { IssuedInvoice } from '@/api/baiwang'
import type { Invoice } from '@/api/invoice'
import { verifyFunc } from '@/common/checks'
import { conversionPrice } from '@/common/money'

type Fields = Record<string, unknown>

/** What the printed invoice says: from the issued form, else from our record. */
export function printed(invoice?: Invoice, form?: IssuedInvoice | null) {
  const record: Fields = invoice ?? {}
  const car: Fields = form?.invoiceUsedCarInfoList?.[0] ?? {}
  const first = (...values: unknown[]) => String(values.find((value) => !verifyFunc(value)) ?? '')
  const of = (key: string) => first(form?.[key])

  const isMarket = form?.drawerType === '03'
  /** A dealer stands as the seller on a blue invoice, as the buyer on a red one. */
  const dealer =
    form?.drawerType === '01' ? { 0: 'seller' as const, 1: 'buyer' as const }[form.invoiceType ?? ''] : undefined
  const issuerOf = (side: 'seller' | 'buyer' | undefined) => ({
    name: side ? of(`${side}Name`) : '',
    address: side ? of(`${side}Address`) : '',
    bank: side ? [of(`${side}BankName`), of(`${side}BankNumber`)].join(' ').trim() : '',
    phone: side ? of(`${side}Telphone`) : '',
  })
  const total = form?.electricInvoiceDetails?.[0]
  const price = total ? Number(total.goodsTotalPrice ?? 0).toFixed(2) : first(record.transactionPrice)

  return {
    red: record.invoiceType === '1',
    number: of('invoiceNo'),
    paperNumber: of('paperInvoiceNo'),
    paperCode: of('paperInvoiceCode'),
    date: of('invoiceDate'),
    orgCode: of('orgCode'),
    buyer: {
      name: first(form?.buyerName, record.newMasterName),
      code: first(form?.buyerTaxNo, record.newMasterIdNum),
      address: first(form?.buyerAddress, record.newMasterAddress),
      phone: first(form?.buyerTelphone, record.newMasterPhone),
    },
    seller: {
      name: first(car.personalName, record.oldMasterName),
      code: first(car.personalCode, record.oldMasterIdNum),
      address: first(car.personalAddress, record.oldMasterAddress),
      phone: first(car.personalTelephone, record.oldMasterPhone),
    },
    plate: first(car.licensePlate, record.currentPlateNumber),
    certificate: first(car.registryNo, record.regCertificateNum),
    vehicleType: first(car.vehicleType, record.vehicleType),
    vin: first(car.vehicleNo, record.vin),
    model: first(car.brandModel, record.brandNumber),
    office: first(car.vehicleAdministration, record.intoDmv),
    price,
    priceInWords: price && conversionPrice(price),
    dealer: {
      ...issuerOf(dealer),
      code: dealer === 'seller' ? first(car.personalCode) : dealer ? of('buyerTaxNo') : '',
    },
    market: {
      ...issuerOf(isMarket ? 'seller' : undefined),
      name: first(isMarket && form.sellerName, record.marketName),
      code: isMarket ? of('buyerTaxNo') : '',
    },
    remarks: first(form?.remarks, record.chargeExplain),
    drawer: of('drawer'),
  }
}
