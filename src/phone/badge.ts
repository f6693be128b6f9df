import { native, standIn } from './native'
import { panel } from './panel'

/** The number on the app's icon; 0 takes it away. */
export async function setBadge(count: number) {
  if (standIn) panel.badge = count
  if (!native) return
  const { Badge } = await import('@capawesome/capacitor-badge')
  await Badge.set({ count })
}

export async function badge() {
  if (standIn) return panel.badge
  const { Badge } = await import('@capawesome/capacitor-badge')
  return (await Badge.get()).count
}
