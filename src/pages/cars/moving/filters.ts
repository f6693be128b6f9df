import type { CarQuery } from '@/api/car'
import { chooseBrand } from '@/composables/pickers'
import type { FilterChip, FilterMenu } from '@/composables/useFilters'

// What the lists of moving cars are searched by.

export const vinMenu: FilterMenu<CarQuery> = {
  title: '车架号',
  fields: [
    {
      key: 'vin',
      hint: '请输入车架号后六位',
      limit: 6,
      upper: true,
      refuse: (typed) => typed.length !== 6 && '请输入正确的vin',
    },
  ],
}
export const brandMenu: FilterMenu<CarQuery> = { title: '品牌', pick: () => chooseBrand({ selectType: 0 }) }
export const carChips: FilterChip<CarQuery>[] = [{ key: 'vin' }, { key: 'brandName' }, { key: 'seriesName' }]

/** Whole days, as the server takes them. */
export const startOf = (day?: string | null) => (day ? `${day} 00:00:00` : null)
export const endOf = (day?: string | null) => (day ? `${day} 23:59:59` : null)
