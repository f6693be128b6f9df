import { Hono } from 'hono'
import { toString } from 'qrcode'

import { agreement } from './agreements'
import { newId } from './make'
import { advert, carPicture, highlight, mark, named, paper, person, splash } from './pictures'
import { brands, commercialBrands } from './records/brands'
import { cars, deletedCars } from './records/cars'
import { provinces } from './records/places'

export const picture = (svg: string) =>
  new Response(svg, { headers: { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=600' } })

const uploads = new Map<string, File>()
/** Keeps an uploaded file and gives its address. */
export function keep(file: File | undefined) {
  const ending = /\.\w+$/.exec(file?.name ?? '')?.[0] ?? '.jpg'
  const name = newId() + ending
  if (file) uploads.set(name, file)
  return `/host/uploads/${name}`
}

/** What an update of the app holds. */
export const UPDATE = 'sandbox'

const carOf = (id: string) => cars.find(id) ?? deletedCars.find(id)
const [brandNames, commercialNames] = [brands, commercialBrands].map(
  (list) => new Map(list.map(({ brandId, brandName }) => [String(brandId), brandName])),
)

/** By the folder that a name stands in; the name comes without its ending. */
const FOLDERS: Record<string, (name: string) => string> = {
  cars: (name) => {
    const [id = '', view = '1'] = name.split('-')
    const car = carOf(id)
    return carPicture(car?.carType ?? '', car?.exteriorColor ?? '#B8BEC7', Number(view) || 1)
  },
  papers: (name) => {
    const [kind, id = ''] = name.split('-')
    const car = carOf(id)
    if (kind === 'nameplate')
      return paper('车辆铭牌', [
        ['品牌', car?.brandName ?? ''],
        ['车架号', car?.vin ?? ''],
        ['制造年月', car?.manufactureDate ?? ''],
      ])
    return paper('中华人民共和国机动车行驶证', [
      ['号牌号码', car?.currentPlateNumber ?? ''],
      ['品牌型号', car ? car.brandName + car.seriesName.replace(car.brandName, '') : ''],
      ['车辆识别码', car?.vin ?? ''],
      ['发动机号', car?.engineNumber ?? ''],
      ['注册日期', car?.licensedAt ?? ''],
    ])
  },
  brand: (id) => mark(brandNames?.get(id) ?? id),
  business: (id) => mark(commercialNames?.get(id) ?? id),
  brandName: mark,
  merchants: mark,
  people: person,
  app: (name) => (name === 'points' ? highlight() : named(name)),
  adverts: (name) => (name === 'splash' ? splash() : advert(name)),
}

export const host = new Hono()
  .get('/app-json/provinceCity.json', (context) => context.json(provinces))
  .get('/privacy_policy/:name', (context) => context.html(agreement(context.req.param('name'))))
  .get('/privacy_policy/history/:name', (context) => context.html(agreement(context.req.param('name'))))
  .get('/app/:name{update\\.\\w+}', (context) => context.text(UPDATE))
  .get('/uploads/:name', (context) => {
    const file = uploads.get(context.req.param('name'))
    if (!file) return picture(named(''))
    return new Response(file, { headers: { 'Content-Type': file.type || 'application/octet-stream' } })
  })
  // The messenger's own picture of a code.
  .get('/cgi-bin/showqrcode', async ({ req: request }) =>
    picture(await toString(request.query('ticket') || '-', { type: 'svg', width: 200, margin: 1 })),
  )
  .get('/*', ({ req: request }) => {
    const path = decodeURIComponent(new URL(request.url).pathname.replace('/host/', ''))
    const [folder = '', name = ''] = path.replace(/\.\w+$/, '').split('/')
    return picture((FOLDERS[folder] ?? (() => named(path)))(name))
  })
