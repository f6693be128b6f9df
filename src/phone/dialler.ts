import { standIn } from './native'
import { noted } from './panel'

/** Opens the phone's dialler with the number. */
export async function dial(number: string) {
  if (standIn) return noted('call', number)
  location.href = `tel:${encodeURIComponent(number)}`
}
