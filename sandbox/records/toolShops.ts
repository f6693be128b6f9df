import { table } from '../tables'
import { conditionOf, merchants } from './merchants'

/** What a merchant has at the outside dealer tool, and what goes to and fro. "1" is on. */
export interface ToolShop {
  merchantId: string
  marketId: string
  fengcheShopCode: string
  fengcheShopName: string
  fengcheMobile: string
  fengcheCarAuto: string
  autoFengcheCar: string
  fengcheDetection: string
  fengcheMarketing: string
  fengchePushClue: string
  imgUse: string
  autoCarOut: string
  autoCarInfo: string
}
/** The tool's own register: it knows a shop by its owner's phone. */
export const shopCodeOf = (phone: string) => `FC${phone}`
export function toolShop(merchantId: string, own: Partial<ToolShop> = {}): ToolShop {
  const { marketId, merchantName, respoPhone } = merchants.find(merchantId)!
  return {
    merchantId,
    marketId,
    fengcheShopCode: 'FC0671',
    fengcheShopName: `${merchantName}大风车店`,
    fengcheMobile: respoPhone,
    fengcheCarAuto: '1',
    autoFengcheCar: '1',
    fengcheDetection: '1',
    fengcheMarketing: '1',
    fengchePushClue: '1',
    imgUse: '2',
    autoCarOut: '2',
    autoCarInfo: '1',
    ...own,
  }
}
export const toolShops = table<ToolShop>('merchantId', () =>
  merchants.rows
    .filter(({ merchantId }) => !conditionOf('tool', merchantId))
    .map(({ merchantId }) => toolShop(merchantId)),
)
