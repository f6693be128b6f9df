import type { CarQuery } from '@/api/car'
import { chooseBrand } from '@/composables/pickers'
import type { FilterChip, FilterMenu } from '@/composables/useFilters'

// What the lists of moving cars are searched by.

export const brandMenu: FilterMenu<CarQuery> = { title: '品牌', pick: () => chooseBrand({ selectType: 0 }) }
export const carChips: FilterChip<CarQuery>[] = [{ key: 'vin' }, { key: 'brandName' }, { key: 'seriesName' }]
