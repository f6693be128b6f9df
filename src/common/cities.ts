import { storage } from '@/phone/storage'

interface Province {
  name: string
  provinces: { name: string }[]
}
export interface City {
  province: string
  city: string
}

/** The start of the app keeps the list on the phone. */
export const provincesWithCities = () =>
  (storage.get<Province[]>('province-city') ?? [])
    .filter(({ name }) => name)
    .map((province) => ({ ...province, provinces: province.provinces.filter(({ name }) => name) }))

/** Cities whose name holds the text, and all of a province that does. After a "/" stands the city. */
export function citiesNamed(text: string, provinces = provincesWithCities()): City[] {
  const [province = '', city = ''] = text.trim().split('/')
  const term = city || province
  if (!term) return []
  return provinces.flatMap(({ name, provinces: cities }) =>
    cities
      .filter((one) => name.includes(term) || one.name.includes(term))
      .map((one) => ({ province: name, city: one.name })),
  )
}
