import type { OfferedCar } from '@/api/wholesale'
import { verifyFunc } from '@/common/checks'
import { withQuery } from '@/common/webAddress'
import { config } from '@/config'
import { ask, toast } from '@/frame'
import { installed, openApp, startActivity } from '@/phone/apps'
import { os } from '@/phone/device'

type Place = Pick<OfferedCar, 'latitude' | 'longitude' | 'marketAddress'>
export const hasPlace = ({ latitude, longitude }: Place) => !verifyFunc(latitude) && !verifyFunc(longitude)

/** The way to the market that has the car, in the phone's map app. */
export async function routeTo({ latitude, longitude, marketAddress }: Place) {
  const { package: name, android, ios } = config.routeApp
  const sourceApplication = 'lanyu'
  if (os() === 'ios') {
    const query = { sourceApplication, poiname: marketAddress, poiid: 'BGVIS', lat: latitude, lon: longitude }
    return openApp(withQuery(ios, { ...query, dev: 1, style: 2 })).catch(() =>
      ask({ text: '本机未安装指定的地图应用', no: null }),
    )
  }
  if (!(await installed({ package: name, scheme: ios }))) return toast(`目前导航暂只支持${name}`)
  const query = { sourceApplication, sid: 'A', did: 'B', dlat: latitude, dlon: longitude, dname: marketAddress }
  return startActivity({ package: name, link: withQuery(android, { ...query, dev: 0, t: 0 }) })
}
