import { standIn } from './native'
import { panel } from './panel'

/** Where the phone is; false when that cannot be told. */
export async function position(): Promise<{ latitude: number; longitude: number } | false> {
  if (standIn) return panel.position
  const { Geolocation } = await import('@capacitor/geolocation')
  const reading = await Geolocation.getCurrentPosition({ timeout: 10_000 }).catch(() => undefined)
  return reading ? { latitude: reading.coords.latitude, longitude: reading.coords.longitude } : false
}
