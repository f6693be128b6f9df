import { verifyFunc } from '@/common/checks'
import { withQuery } from '@/common/webAddress'
import { config } from '@/config'
import { toast } from '@/frame'
import { openApp } from '@/phone/apps'
import { os } from '@/phone/device'
import { openLink } from '@/phone/links'

type Degrees = string | number | null | undefined

/** Shows the way to a place: in the map service's app, else on its page. */
export async function navigationApp(latitude: Degrees, longitude: Degrees, name?: string | null) {
  if (verifyFunc(latitude) || verifyFunc(longitude)) return toast('暂无地址')
  const place = name ?? ''
  const link =
    os() === 'ios'
      ? withQuery(config.mapApps.ios, {
          sourceApplication: 'lanyu',
          poiname: place,
          poiid: 'BGVIS',
          lat: latitude,
          lon: longitude,
          dev: 0,
          style: 2,
        })
      : withQuery(config.mapApps.android, {
          sourceApplication: 'lanyu',
          sid: 'A',
          did: 'B',
          dlat: latitude,
          dlon: longitude,
          dname: place,
          dev: 0,
          t: 0,
        })
  await openApp(link).catch(() =>
    openLink(withQuery(`${config.mapHost}/marker`, { position: `${longitude},${latitude}`, name: place })),
  )
}

const RADIUS = 6378.137
/** Kilometres between two places, cut after one decimal. */
export function nowDistance(latA: number, lonA: number, latB: number, lonB: number) {
  const [a, b, c, d] = [latA, latB, lonA, lonB].map((degrees) => (degrees * Math.PI) / 180) as [
    number,
    number,
    number,
    number,
  ]
  const arc = Math.sin((a - b) / 2) ** 2 + Math.cos(a) * Math.cos(b) * Math.sin((c - d) / 2) ** 2
  const distance = Math.round(2 * Math.asin(Math.sqrt(arc)) * RADIUS * 10_000) / 10_000
  return String(distance).replace(/(\.\d).*$/, '$1')
}
