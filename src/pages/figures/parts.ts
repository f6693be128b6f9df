import { BLUE_RAMP } from '@/components/charts/chartOptions'
import { exteriorColorList } from '@/shared/car/cars'

import { pairs } from './readers'
import type { Answer, Pair, Part } from './statBlock'

/** Rankings side by side. */
export const barTabs = (title: string, ...tabs: [name: string, rows: Pair[]][]): Part => ({
  title,
  kind: 'tabs',
  tabs: tabs.map(([name, rows]) => [name, { kind: 'bars', rows }]),
})

const MIXED = '#8ebff9 #bd88cf #9efbb8 #ee777a #80abf1 #5ac69e #eaa844 #aa6dc0 #f8dc74 #5894f7'.split(' ')
const colorOfCar = ([name]: Pair) =>
  (exteriorColorList.find((color) => color.name === name) ?? exteriorColorList[exteriorColorList.length - 1]!).type

type RingList = [name: string, icon: string, list: Answer[string], nameKey: string, valueKey: string]
/** Shares by one quality after the other; a market's stop at the ten first. */
export const ringTabs = (title: string, unit: string, most: number, lists: RingList[]): Part => ({
  title,
  kind: 'tabs',
  tabs: lists.map(([name, icon, list, nameKey, valueKey]) => {
    const items = pairs(list, nameKey, valueKey)
      .filter(([, value]) => Number(value) > 0)
      .slice(0, most)
    const colors =
      name === '类型'
        ? MIXED
        : name === '颜色'
          ? items.map(colorOfCar)
          : items.length > BLUE_RAMP.length
            ? [...BLUE_RAMP, '#5894f7']
            : undefined
    return [name, { kind: 'ring', items, unit, icon, colors }]
  }),
})
