import type { InspectionGoods } from '@/api/member'
import type { MerchantUser } from '@/api/sysUser'

/** What a product picker answers. */
export interface ChosenProduct {
  /** Whose kind or product it is. */
  company: string
  testAssay: string
  name: string
  /** What a member buys; others choose a bare kind. */
  goods?: InspectionGoods
  /** Who of the merchant's people answers for the order, where the picker asks. */
  submitter?: MerchantUser
}
