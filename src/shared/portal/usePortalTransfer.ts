import { onScopeDispose } from 'vue'

import type { PortalCar } from '@/api/autohome'
import { config } from '@/config'
import { toast } from '@/frame'
import { download, readFile, removeFile } from '@/phone/files'
import { dealAutohomeImgUrl } from '@/pictures/pictures'
import { type PortalForm, uploadImgAutohome } from '@/pictures/upload'
import { type Answer, sendFile } from '@/server/send'

export interface PortalPhoto {
  /** With us at first, at the portal once it has been moved. */
  url: string
  name: string
}

interface Portal {
  /** What the portal lets in; it stays in memory and goes into uploads only. */
  values: () => PortalCar
  dealerId: () => string | null | undefined
  marketId: () => string | null | undefined
  /** Runs with every picture that is done. */
  progress?: (done: number, all: number) => void
}

const whole = (address: string) => new URL(address, location.href)
/** Does the picture lie on the portal's own host? */
function isAtPortal(address: string) {
  const [picture, portal] = [whole(address), whole(config.carPortalPictures)]
  return picture.host === portal.host && picture.pathname.startsWith(portal.pathname)
}

interface PortalAnswer {
  /** 0 is success. */
  returncode?: number
  result?: { img?: string } | null
  message?: string
}

/** Pictures on their way to the outside car portal, which shows none that lie elsewhere. */
export function usePortalTransfer({ values, dealerId, marketId, progress }: Portal) {
  const formOf = (index: number): PortalForm => {
    const { access_token, key, _appid } = values()
    return { access_token, key, _appid, dealerid: dealerId() ?? '', serialnum: String(index + 1) }
  }

  /** Lets the user pick one picture. `done` gets its address at the portal, and its own with us. */
  const pick = (index: number, done: (url: string, lanUrl: string) => void) =>
    uploadImgAutohome(
      1,
      null,
      ([answer], lanUrl) => {
        const reference = (answer as unknown as { img?: string } | null)?.img ?? answer
        if (reference) done(dealAutohomeImgUrl(reference), lanUrl)
      },
      undefined,
      { ...formOf(index), marketId: marketId() ?? '' },
    )

  async function move({ url, name }: PortalPhoto, index: number) {
    const fail = (step: string): never => {
      throw new Error(`图片上传失败[${step}]：${name}[${index}]`)
    }
    const file = await download(url).catch(() => fail('download'))
    if (file.status !== 200) fail('download result')
    const address = `${config.baseUrlAuto}car/uploadimage.ashx?access_token=${encodeURIComponent(values().access_token ?? '')}`
    const answer: Answer = await readFile(file.path)
      .then((content) => sendFile(address, 'imagefile', content, formOf(index), {}))
      .catch(() => fail('upload'))
    void removeFile(file.path)
    const { returncode, result, message } = (answer.body ?? {}) as PortalAnswer
    if (answer.status !== 200 || returncode === undefined) fail('upload')
    if (returncode !== 0 || !result?.img) throw new Error(message)
    return dealAutohomeImgUrl(result.img)
  }

  let latest = 0
  onScopeDispose(() => void latest++)

  /** True once every picture lies at the portal. The first that fails ends it, and so does a new run. */
  async function transfer(photos: PortalPhoto[]) {
    const mine = ++latest
    if (!photos.length) {
      toast('该车辆暂无图片可上传')
      return false
    }
    let done = 0
    try {
      await Promise.all(
        photos.map(async (photo, index) => {
          const url = isAtPortal(photo.url) ? photo.url : await move(photo, index)
          if (mine !== latest) return
          photo.url = url
          progress?.(++done, photos.length)
        }),
      )
      return mine === latest
    } catch (error) {
      if (mine === latest) {
        latest++
        toast((error as Error).message)
      }
      return false
    }
  }

  return { pick, transfer }
}
