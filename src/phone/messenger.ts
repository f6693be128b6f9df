import { config } from '@/config'
import { ask, askText } from '@/frame'

import { backInFront } from './app'
import { toDataUrl } from './files'
import { nativeHalves, standIn } from './native'
import { askSandbox, nextAnswer, noted, panel } from './panel'
import { storage } from './storage'

export type Target = 'chat' | 'moments' | 'favourites'
const SCENES = { chat: 0, moments: 1, favourites: 2 }

interface Texts {
  title: string
  summary: string
  /** Address or path. */
  picture: string
}

const messenger = () => import('@capgo/capacitor-wechat')

/** The plugin takes pictures by web address or as data. */
async function pictureData(picture: string) {
  if (!picture || /^https?:(?!.*\/_capacitor_)/.test(picture)) return picture || undefined
  return toDataUrl(picture)
}

/**
 * The messenger answers a user who comes back by its own button. Who comes back by the system's list of apps brings no
 * answer, and what has become of it is not known.
 */
async function answerOf<T>(call: Promise<T>, unknown: T): Promise<T> {
  const back = backInFront().then(() => new Promise((resolve) => setTimeout(resolve, 1000)))
  return Promise.race([call, back.then(() => unknown)])
}

/** In a browser: shows what would be sent, and lets a person say whether it arrived. */
async function pretend(kind: string, content: { picture: string; [name: string]: unknown }) {
  noted(`share ${kind}`, content)
  const { mayShare } = await nativeHalves()
  if (content.picture) await mayShare(content.picture, kind === 'picture' ? 1280 : 512)
  const text = Object.entries(content).map(([name, value]) => `${name}: ${String(value).slice(0, 120)}`)
  const sent =
    nextAnswer('share') ?? (await ask({ title: '发送到微信', text: text.join('\n'), yes: '成功', no: '失败' }))
  if (!sent) throw new Error('分享失败')
}

/** Each share fails when the messenger is missing or refuses, or the user gives up; without an answer it counts as sent. */
export async function shareLink({ to, title, summary, picture, url }: Texts & { to: Target; url: string }) {
  if (standIn) return pretend('link', { to, title, summary, picture, url })
  const { CapacitorWechat } = await messenger()
  const thumbUrl = await pictureData(picture)
  await answerOf(
    CapacitorWechat.share({
      scene: SCENES[to],
      type: 'link',
      title,
      description: summary,
      link: url,
      thumbUrl,
    }),
    undefined,
  )
}

export async function sharePicture({ to, picture }: { to: Target; picture: string }) {
  if (standIn) return pretend('picture', { to, picture })
  const { CapacitorWechat } = await messenger()
  await answerOf(
    CapacitorWechat.share({ scene: SCENES[to], type: 'image', imageUrl: await pictureData(picture) }),
    undefined,
  )
}

/** 0 the released version, 1 a test version, 2 a trial version. */
export type Version = 0 | 1 | 2

export interface Card extends Texts {
  id: string
  path: string
  /** Shown where mini programs cannot be opened. */
  webUrl: string
  version?: Version
}

/** The card of a mini program, to a chat. */
export async function shareCard({ title, summary, picture, id, path, webUrl, version = 0 }: Card) {
  if (standIn) return pretend('card', { title, summary, picture, id, path, webUrl })
  const { CapacitorWechat } = await messenger()
  await answerOf(
    CapacitorWechat.share({
      scene: SCENES.chat,
      type: 'miniprogram',
      title,
      description: summary,
      imageUrl: await pictureData(picture),
      miniProgramUsername: id,
      miniProgramPath: path,
      miniProgramType: version,
      miniProgramWebPageUrl: webUrl,
    }),
    undefined,
  )
}

export async function hasMessenger() {
  if (standIn) return panel.appsInstalled
  const { CapacitorWechat } = await messenger()
  return (await CapacitorWechat.isInstalled()).installed
}

/** In a browser: the server does what our mini programs do when the user pays there; of others a person says it. */
async function pretendProgram(id: string, path: string) {
  if (!Object.values(config.paymentMiniPrograms).includes(id)) {
    const text = `${id}\n${path}`
    return (await askText({ title: '微信小程序', text, hint: '小程序返回的内容', optional: true })) ?? ''
  }
  if (!(await ask({ title: '微信支付', text: '在小程序中付款？', yes: '付款', no: '放弃付款' }))) return ''
  const asked = { id, path, token: storage.get<string>('token') }
  const { code, message, result } = await askSandbox<{ code: number; message: string; result: object }>(
    'program',
    asked,
  )
  if (code === 200) return JSON.stringify(result)
  await ask({ title: '微信支付', text: message, yes: '知道了', no: null })
  return '{"code":1}'
}

/** Opens a mini program; completes with the text that it hands back, if any. Fails without the messenger. */
export async function openMiniProgram({ id, path, type = 0 }: { id: string; path: string; type?: Version }) {
  if (standIn) {
    noted('mini program', { id, path, type })
    if (!panel.appsInstalled) throw new Error('未安装微信')
    return nextAnswer('miniProgram') ?? pretendProgram(id, path)
  }
  const { CapacitorWechat } = await messenger()
  return (await answerOf(CapacitorWechat.openMiniProgram({ username: id, path, type }), {})).extMsg ?? ''
}
