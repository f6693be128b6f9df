import { config } from '@/config'

export const brandLogoById = (id: string | number) => `${config.staticHost}brand/${id}.png`

/** A record as a query value for apps outside, which decode twice. */
export function dealEncodeUrl(record: unknown): string | null {
  if (!record) return null
  try {
    return encodeURIComponent(JSON.stringify(record).replace(/%/g, '%25'))
  } catch {
    console.error('error dealEncodeUrl出错了')
    return null
  }
}

/** The addresses of a comma list, without blank ones. */
export const dealStrToArr = (text?: string | null) => (text ?? '').split(',').filter((item) => item.trim())

export const isImgByUrl = (address?: string | null) => /\.(jpg|jpeg|png)$/.test(address ?? '')
