import { config } from '@/config'
import { goWindow } from '@/frame'

/** Texts that stand on the picture host. */
export const readAgreement = (name: 'reportService' | 'reportAuthorization') =>
  goWindow('/pages/webviewPage/webviewPage', {
    url: new URL(`${config.staticHost}privacy_policy/${name}.html`, location.href).href,
  })
