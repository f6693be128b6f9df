import type { PermissionState } from '@capacitor/core'

import { permissions as manifest } from '../../resources/permissions'
import { os } from './device'
import { noted, panel } from './panel'
import type { PermissionKey } from './permissions'
import { drawPicture } from './pictures'
import type { Heard, Views } from './webView'

// What stands in a browser for the plugins' native halves. It knows, refuses and answers what their source does on the
// system that the panel names, so that a call which no phone would take fails at the desk.

type Unasked = 'prompt' | 'granted'
function stateOf(key: PermissionKey, unasked: Unasked): PermissionState {
  const outcome = panel.permissions[key]
  return outcome === undefined
    ? unasked
    : outcome === 1
      ? 'granted'
      : // iOS asks once.
        outcome === 0 && os() === 'android'
        ? 'prompt-with-rationale'
        : 'denied'
}
function asks<T extends string>(states: (unasked: Unasked) => Record<T, PermissionState>) {
  return {
    checkPermissions: async () => states('prompt'),
    async requestPermissions({ permissions }: { permissions: T[] }) {
      const known = states('prompt')
      if (!permissions.some((name) => name in known)) throw new Error('No valid permission was requested')
      // What the system does not ask for it never answers.
      if (os() === 'android' && permissions.every((name) => name === 'photos')) return new Promise<never>(() => {})
      return states('granted')
    },
  }
}
const cameraStates = (unasked: Unasked) => ({
  camera: stateOf('CAMERA', unasked),
  photos: os() === 'android' ? 'granted' : stateOf('WRITE_EXTERNAL_STORAGE', unasked),
})
export const Camera = asks(cameraStates)
/** Whoever opens the camera or the album is asked there too. */
export function mayOpen(source?: 'camera' | 'album') {
  const { camera, photos } = cameraStates('granted')
  const refusal = (code: string) => Object.assign(new Error('no permission'), { code })
  if (source === 'camera' && camera !== 'granted') throw refusal('OS-PLUG-CAMR-0003')
  if (source === 'album' && photos !== 'granted') throw refusal('OS-PLUG-CAMR-0005')
}
export const Geolocation = asks((unasked) => ({
  location: stateOf('ACCESS_FINE_LOCATION', unasked),
  coarseLocation: stateOf('ACCESS_FINE_LOCATION', unasked),
}))

/** Until Android 10 a download asks for the phone's storage, wherever it goes. */
export function mayDownload() {
  const asked = ['READ_EXTERNAL_STORAGE', 'WRITE_EXTERNAL_STORAGE']
  const has = (name: string) =>
    manifest.some(({ android, until = 99 }) => until >= 29 && (android ?? []).includes(name))
  if (os() === 'android' && !asked.every(has)) throw new Error('Missing permissions in AndroidManifest.xml')
}

const MOST_THUMB = 64 * 1024
/** The plugin makes a small copy of each picture, in ever lower quality; the messenger refuses a larger one. */
export async function mayShare(picture: string, sides: number) {
  const copyIn = await drawPicture(picture, { width: sides, height: sides }).catch(() => undefined)
  if (!copyIn) return
  for (let quality = 90; quality > 0; quality -= 10) if ((await copyIn(quality)).size <= MOST_THUMB) return
  throw new Error('thumbData is too large')
}

interface View {
  frame: HTMLIFrameElement
  steps: number
}
const open = new Map<string, View>()
const listeners = new Set<[string, Heard]>()
const tell = (name: string, event: object) => listeners.forEach(([of, heard]) => of === name && heard(event))
/** The page's own world, where it is ours: of other hosts a browser shows the page, but lets nobody in. */
function insideOf({ frame }: View) {
  try {
    return frame.contentDocument && (frame.contentWindow as Window & { mobileApp?: object; parent: Window })
  } catch {
    return null
  }
}
function runIn(view: View, code: string) {
  const page = insideOf(view)?.document
  page?.head.append(Object.assign(page.createElement('script'), { textContent: code }))
}
const place = ({ style }: HTMLIFrameElement, at: { x: number; y: number; width: number; height: number }) =>
  Object.assign(style, { left: `${at.x}px`, top: `${at.y}px`, width: `${at.width}px`, height: `${at.height}px` })

let made = 0
export const views: Views = {
  async openWebView({ url, preShowScript, isPresentAfterPageLoad, ...at }) {
    if (preShowScript && !isPresentAfterPageLoad)
      throw new Error('preShowScript requires isPresentAfterPageLoad to be true')
    noted('web view', url)
    const id = String(++made)
    const frame = Object.assign(document.createElement('iframe'), { src: url, title: '网页' })
    const view = { frame, steps: -1 }
    open.set(id, view)
    frame.setAttribute('sandbox', 'allow-scripts allow-forms allow-popups allow-downloads allow-same-origin')
    Object.assign(frame.style, { position: 'fixed', zIndex: '8000', border: '0', background: '#fff' })
    frame.style.visibility = 'hidden'
    place(frame, at)
    frame.onload = () => {
      view.steps++
      const inside = insideOf(view)
      tell('urlChangeEvent', { id, url: inside?.location.href ?? url })
      if (inside) {
        // On a phone nothing stands above the page.
        inside.parent = inside
        const postMessage = (message: object) => tell('messageFromWebview', { ...message, id })
        inside.mobileApp = { postMessage }
        if (preShowScript) runIn(view, preShowScript)
      }
      tell('browserPageLoaded', { id })
    }
    document.body.append(frame)
    return { id }
  },
  updateDimensions: async ({ id, ...at }) => void place(open.get(id)!.frame, at),
  show: async ({ id }) => void (open.get(id)!.frame.style.visibility = 'visible'),
  hide: async ({ id }) => void (open.get(id)!.frame.style.visibility = 'hidden'),
  async close({ id }) {
    open.get(id)?.frame.remove()
    open.delete(id)
  },
  executeScript: async ({ id, code }) => runIn(open.get(id)!, code),
  async addListener(name, heard) {
    const entry: [string, Heard] = [name, heard]
    listeners.add(entry)
    return { remove: async () => void listeners.delete(entry) }
  },
}

/** Android's back key goes to the page that lies on top: a step back in it, then out of it. */
export function takesBackKey() {
  const [id, view] = [...open].reverse().find(([, { frame }]) => frame.style.visibility === 'visible') ?? []
  if (!id || !view) return false
  if (view.steps > 0) {
    view.steps -= 2
    insideOf(view)?.history.back()
  } else {
    void views.close({ id })
    tell('closeEvent', { id })
  }
  return true
}

const granted = (roleCode: string) =>
  JSON.stringify({
    code: 200,
    message: 'ok',
    data: {
      orgId: 'O1',
      roleCode,
      shopCode: 'FC0888',
      shopName: '大风车示例门店',
      userId: 'U1',
      phone: '13857108888',
    },
  })
/** What the stand-in of the dealer tool can say. */
export const TOOL_ANSWERS = {
  负责人同意: granted('boss'),
  员工同意: granted('staff'),
  用户拒绝: JSON.stringify({ code: 406, message: '用户取消授权' }),
}

/** What albums hold beside small JPEGs: other phones cannot show the first, and servers take none of them as they are. */
export const ALBUM = {
  'HEIC 照片': () => photo(400, 'IMG_0001.HEIC', 'image/heic'),
  '1200 万像素照片': () => photo(4000, 'IMG_0002.JPG', 'image/jpeg'),
  '100 MB 视频': async () => {
    const film = await (await fetch('/host/videos/sample.mp4')).arrayBuffer()
    // Room that no player looks at.
    const room = new Uint8Array(100_000_000)
    new DataView(room.buffer).setUint32(0, room.length)
    room.set(new TextEncoder().encode('free'), 4)
    return new File([film, room], 'VID_0003.mp4', { type: 'video/mp4' })
  },
}
async function photo(width: number, name: string, type: string) {
  const canvas = Object.assign(document.createElement('canvas'), { width, height: width * 0.75 })
  const pen = canvas.getContext('2d')!
  for (let x = 0; x < width; x += 8)
    for (let y = 0; y < canvas.height; y += 8) {
      pen.fillStyle = `hsl(${Math.random() * 360} 60% 60%)`
      pen.fillRect(x, y, 8, 8)
    }
  const content = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 1))
  return new File([content!], name, { type })
}
