import type { Plugin as CssPlugin } from 'postcss'
import type { Plugin } from 'vite'

/** The settings that name a server which the app itself calls. */
const CALLED = [
  'VITE_API',
  'VITE_OPEN_API',
  'VITE_STATIC_HOST',
  'VITE_CAR_PORTAL',
  'VITE_CAR_PORTAL_PICTURES',
  'VITE_MESSENGER_CODE_HOST',
  'VITE_CODE_LOGO',
]
let servers = ''

/** The built page runs scripts of its own only, and calls only the servers that it is built for. */
export const policy: Plugin = {
  name: 'policy',
  apply: 'build',
  configResolved({ env }) {
    const addresses = CALLED.map((name) => String(env[name])).filter((value) => /^https?:/.test(value))
    servers = [...new Set(addresses.map((address) => new URL(address).origin))].join(' ')
  },
  transformIndexHtml(page) {
    const content = [
      `default-src 'self'`,
      `connect-src 'self' data: blob: ${servers}`,
      `worker-src 'self' blob:`,
      `style-src 'self' 'unsafe-inline'`,
      // The control kit brings its icons in its sheet.
      `font-src 'self' data:`,
      // Pictures and reports come from wherever the server's records say.
      `img-src 'self' https: data: blob: ${servers}`,
      `media-src 'self' https: data: blob: ${servers}`,
      `frame-src 'self' https: http: blob:`,
      `object-src 'none'`,
      `base-uri 'none'`,
    ].join('; ')
    return page.replace(
      /<meta charset.*>/,
      `$&\n    <meta http-equiv="Content-Security-Policy" content="${content}" />`,
    )
  },
}

/** The kit's sheet names a copy of its icons on a host of others, for browsers that this app does not run in. */
export const ownFonts: CssPlugin = {
  postcssPlugin: 'own-fonts',
  AtRule: {
    'font-face'(face) {
      face.walkDecls('src', (source) => {
        source.value = source.value.replace(/,\s*url\(["']?(https?:)?\/\/.*$/, '')
      })
    },
  },
}
