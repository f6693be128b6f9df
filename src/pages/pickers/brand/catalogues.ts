import {
  type Brand,
  type BrandLists,
  getCommercial,
  getCommercialSystem,
  getJzgBrandByLetters,
  getJzgSeriesByBrandId,
  getJzgStyleBySeriesId,
  getRidingBrand,
  getSystem,
  getVehicles,
  type Series,
  type Style,
} from '@/api/carCatalogue'
import { config } from '@/config'
import type { Reply } from '@/server/request'

type Answer<T> = Promise<Reply<T> | undefined>
interface Catalogue {
  brands: () => Answer<BrandLists>
  series: (brand: Brand) => Answer<Series[]>
  /** Commercial vehicles have no styles. */
  styles?: (series: Series) => Answer<Style[]>
  logo: (brand: Brand) => string
  /** Brands shown first by the brand list picker. */
  hot: Brand[]
}

const hot = (brands: Record<string, number>): Brand[] =>
  Object.entries(brands).map(([brandName, brandId]) => ({ brandName, brandId }))

const ARRHOT = hot({
  大众: 1,
  别克: 38,
  奥迪: 33,
  宝马: 15,
  本田: 14,
  丰田: 3,
  奔驰: 36,
  日产: 63,
  比亚迪: 75,
  吉利: 25,
})
const ARRHOT_JZG = hot({
  大众: 8,
  别克: 127,
  奥迪: 9,
  宝马: 3,
  本田: 26,
  丰田: 7,
  奔驰: 2,
  日产: 30,
  比亚迪: 15,
  吉利汽车: 34,
})

const picture = (folder: string, name: string | number) =>
  `${config.staticHost}${folder}/${encodeURIComponent(name)}.png`

/** "0" passenger cars, "1" commercial vehicles, "jzg" the catalogue of the valuation service. */
export type CarKind = '0' | '1' | 'jzg'
export const CATALOGUES: Record<CarKind, Catalogue> = {
  0: {
    brands: getRidingBrand,
    // The server wants the name here.
    series: ({ brandName }) => getSystem({ brandId: brandName }),
    styles: ({ sid }) => getVehicles({ audiId: sid }),
    logo: ({ brandId }) => picture('brand', brandId),
    hot: ARRHOT,
  },
  1: {
    brands: getCommercial,
    async series({ brandId }) {
      const reply = await getCommercialSystem(brandId)
      const list = reply?.result ?? []
      return reply && { ...reply, result: list.map((row) => ({ name: '', sname: row.seriesName, sid: row.seriesId })) }
    },
    logo: ({ brandId }) => picture('business', brandId),
    hot: [],
  },
  jzg: {
    brands: getJzgBrandByLetters,
    series: ({ brandName }) => getJzgSeriesByBrandId({ brandId: brandName }),
    styles: ({ sid }) => getJzgStyleBySeriesId({ audiId: sid }),
    logo: ({ brandName }) => picture('brandName', brandName),
    hot: ARRHOT_JZG,
  },
}
