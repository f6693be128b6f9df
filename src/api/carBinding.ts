import { post } from '@/server/request'

type Text = string | null

/** Gives a car its card, or its plate. */
export const bindRfid = post<{ id: string; rFid: string } | { id: string; currentPlateNumber: string }>(
  '/car/carBinding',
)

export interface CardBinding {
  id: string
  rFid: Text
  currentPlateNumber: Text
  /** "1" card, "2" plate, "3" both. */
  bindCarType: '1' | '2' | '3'
  /** Where the market has several kinds of cards. */
  cardTypeId?: Text
  cardTypeName?: Text
}
/** Both at once, with the kind of card. */
export const getCardById = post<CardBinding>('/car/getCardById')
