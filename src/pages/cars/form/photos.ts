import type { PhotoTile } from '@/shared/car/form/LyOptionsImg.vue'

import type { CarRecord } from './carRecord'

type Place = Pick<PhotoTile, 'key' | 'cIndex'>

/** Puts a picture into its place, or takes it away. The other pictures of a car close their ranks. */
export function setPhoto(car: CarRecord, { key, cIndex }: Place, picture?: string | null) {
  if (key !== 'coverUrl') Object.assign(car, { [key]: picture || null })
  else if (picture) car.coverUrl.splice(cIndex ?? car.coverUrl.length, 1, picture)
  else if (cIndex !== undefined) car.coverUrl.splice(cIndex, 1)
}

/** Two pictures change places; an empty place takes the one picture over. */
export function swapPhotos(car: CarRecord, { source, target }: { source: PhotoTile; target: PhotoTile }) {
  setPhoto(car, target, source.value)
  setPhoto(car, source, target.value)
}

export function makeFirst(car: CarRecord, index: number) {
  car.coverUrl.unshift(...car.coverUrl.splice(index, 1))
}
