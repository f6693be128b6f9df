import { request } from '@/server/request'
import { getOsSign } from '@/server/signs'

/** The advert of the start page. */
export interface SplashSettings {
  splashScreenPageImg?: string
  /** "1": the picture can be tapped. */
  isJump?: string
  /** "0" a web page, "1" a page of the app, "2" a mini program. */
  jumpMethod?: string
  jumpAddress?: string
  appId?: string
}

export const getAppSplashScreenPage = () =>
  request<SplashSettings | null>('/appSplashScreenPage/getAppSplashScreenPage', {}, 'GET', {
    'Os-Sign': getOsSign(),
    'Os-Type': 'APP',
  })
