import { native, ownPlugin, standIn } from './native'
import { panel } from './panel'

export type NetworkType = 'wifi' | '4g' | '3g' | '2g' | 'ethernet' | 'unknown' | 'none'

/** Tells the generations of the mobile network apart, which the general plugin does not. */
const generations = ownPlugin<{ getType(): Promise<{ type: NetworkType }> }>('MobileNetwork')

export async function networkType(): Promise<NetworkType> {
  if (standIn) return panel.network
  const { Network } = await import('@capacitor/network')
  const { connectionType } = await Network.getStatus()
  if (connectionType !== 'cellular') return connectionType
  if (!native) return '4g'
  const { plugin } = await generations()
  return plugin.getType().then(
    ({ type }) => type,
    () => '4g',
  )
}
