import { bridge, native, standIn } from './native'
import { noted } from './panel'

/** Plays a sound file, on Android not while the phone is silent. */
export async function playSound(address: string) {
  if (standIn) noted('sound', address)
  if (native && bridge!.getPlatform() === 'android') {
    const { Mute } = await import('@capgo/capacitor-mute')
    if ((await Mute.isMuted()).value) return
  }
  // Browsers refuse sound before the first tap.
  await new Audio(address).play().catch(console.debug)
}
