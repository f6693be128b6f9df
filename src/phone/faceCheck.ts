import { ownPlugin, standIn } from './native'
import { askSandbox, noted, panel } from './panel'

interface FaceCheck {
  /** Describes the phone's camera to the service that judges the check. */
  getMetaInfo(): Promise<string>
  /** Code 1000: the person before the camera is the right one. */
  verify(certifyId: string): Promise<{ code: number }>
}
const service = ownPlugin<{
  getMetaInfo(): Promise<{ metaInfo: string }>
  verify(options: { certifyId: string }): Promise<{ code: number }>
}>('FaceCheck')

export const faceCheck: FaceCheck = {
  async getMetaInfo() {
    if (standIn) return JSON.stringify({ deviceType: panel.os, appName: 'com.lanyu.mm' })
    const { plugin } = await service()
    return (await plugin.getMetaInfo()).metaInfo
  },
  async verify(certifyId) {
    if (standIn) {
      noted('face check', certifyId)
      const code = panel.faceCode
      // The server hears it from the service that judges the pictures.
      if (code !== 1000) await askSandbox('face', { certifyId, code })
      return { code }
    }
    const { plugin } = await service()
    return plugin.verify({ certifyId })
  },
}
