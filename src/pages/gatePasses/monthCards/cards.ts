import type { MonthCard, MonthChange, MonthEntry } from '@/api/control'
import { config } from '@/config'
import { powerFrom } from '@/session/power'

type Text = string | null | undefined

const CARD_TYPES = [
  ['0', '月租车(全天)'],
  ['1', '月租车(日间)'],
  ['2', '月租车(夜间)'],
] as const
export const getMonthCarStrByType = (type: unknown) => CARD_TYPES.find(([code]) => code === String(type))?.[1] ?? ''
/** As the older pages write them. */
export const WIDE_TYPES = CARD_TYPES.map(([code, name]) => [code, name.replace('(', '（').replace(')', '）')] as const)

/** Agencies and large customers buy their cards like merchants. */
export const buysCards = () => !powerFrom('inspector')
export const mayPayIn = (marketId: Text) => config.monthCardPayMarkets.includes(marketId ?? '')

export const isExpired = ({ status }: Pick<MonthCard, 'status'>) => status === '过期'
export const minutes = (time: Text) => time?.slice(0, 16) ?? ''
export const validity = ({ effectiveStartTime: start, efectiveEndTime: end }: MonthCard) =>
  start ? `${minutes(start)} - ${minutes(end)}` : ''

export const EMPTY_CARD: Omit<MonthChange, 'id'> & { id: string | null; marketName: string | null } = {
  id: null,
  licensePlate: '',
  marketId: null,
  marketName: null,
  masterName: null,
  contactNumber: null,
  efectiveEndTime: null,
  effectiveStartTime: null,
  merchantName: null,
  remarks: null,
  rFid: null,
  drivingLicenseUrl: null,
  vehicleType: null,
  oldLicensePlate: null,
  oldRfid: null,
}
export type CardRecord = typeof EMPTY_CARD

/** A stored card as its form holds it, with what it was known by. */
export const changedCard = (card: MonthCard): CardRecord & MonthEntry => ({
  id: card.id,
  licensePlate: card.licensePlate,
  marketId: card.marketId,
  marketName: card.marketName,
  masterName: card.masterName,
  contactNumber: card.contactNumber,
  efectiveEndTime: card.efectiveEndTime,
  effectiveStartTime: card.effectiveStartTime,
  merchantName: card.merchantName,
  remarks: card.remarks,
  rFid: card.rFid,
  drivingLicenseUrl: card.drivingLicenseUrl,
  vehicleType: card.vehicleType || '0',
  oldLicensePlate: card.licensePlate || null,
  oldRfid: card.rFid || null,
})
