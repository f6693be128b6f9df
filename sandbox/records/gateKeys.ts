import { refuse } from '../ask'
import { cars } from './cars'
import { monthCards } from './monthCards'
import { businessPasses, serviceCars } from './passes'
import { entries } from './temporaryCars'

interface Known {
  id: string
  marketId: string
  rFid?: string | null
}
export const tail = (tag: string) => tag.slice(-8).toUpperCase()

/** Everything that a tag opens the gates for. */
export const tagged = (): Known[] => [
  ...cars.rows.filter(({ state }) => state !== '2'),
  ...serviceCars.rows,
  ...monthCards.rows,
  ...businessPasses.rows,
  ...entries.rows.filter(({ status, isInvalid }) => status !== '2' && isInvalid === '0'),
]

/** A tag opens for one car of a market, whatever kind of car that is. */
export function isTagged(marketId: unknown, tag: unknown, own?: unknown) {
  const asked = tail(String(tag ?? ''))
  return (
    !!asked &&
    tagged().some((one) => one.marketId === marketId && one.id !== own && !!one.rFid && tail(one.rFid) === asked)
  )
}
export function checkTag(marketId: unknown, tag: unknown, own?: unknown) {
  if (isTagged(marketId, tag, own)) refuse('该RFID已被绑定')
}
