import { retYMDTime } from '@/common/dates'
import { config } from '@/config'
import { goWindow } from '@/frame'

/** Opens one of the maker's own pages. The day, where it goes along, keeps an old copy from showing. */
export function openDocument(file: string, dated = false) {
  const url = new URL(`${config.staticHost}privacy_policy/${file}.html`, location.href).href
  return goWindow('/pages/webviewPage/webviewPage', { url: dated ? `${url}?${retYMDTime()}` : url })
}
