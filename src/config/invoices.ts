import { markets } from './markets'

/** How invoices differ from market to market. */
const rules = {
  /** The vehicle office gives each invoice a serial number. */
  serialNumber: ['686', '09b'],
  /** The detail of an invoice shows the fee that was charged. */
  actualPrice: ['6a2', '09b'],
  /** Nation and displacement are asked for, and the fee goes by the vehicle. */
  byDisplacement: ['f2f'],
  /** A new invoice needs a picture of both parties. */
  bothParties: ['eed', '09b'],
  /** The seller is photographed with his confirmation. */
  heldConfirmation: ['8c4'],
  /** The seller's address comes from the vehicle licence, not from his card. */
  addressOfLicence: ['3ca'],
  /** The address on the vehicle licence is not the seller's. */
  foreignLicence: ['e1a', '361', 'c56'],
  /** The same for the older forms. */
  foreignLicenceOlder: ['e1a', '361'],
  /** They offer cars that wait for their export: 转移待出口, or 转让待出口. */
  movedForExport: ['4c7', '09b'],
  soldForExport: ['c8d', 'e28', 'e1a', '86e', '09b'],
  /** Such a car has a dot in the place of its vehicle office. */
  exportWithoutOffice: ['e1a', '86e'],
  /** Both parties must leave a valid mobile number, in the older form too. */
  phones: markets.ARR_MARKETS_PHONE_MUST,
  /** The fee goes by the kind of business. */
  feeByBusiness: ['9b8'],
  /** Both parties sign by hand. */
  handSignatures: [] as string[],
}

export const hasInvoiceRule = (rule: keyof typeof rules, marketId: string | null | undefined) =>
  rules[rule].includes(marketId ?? '')
