import type { Codes } from '@/common/codes'
import { AGE_BANDS, MILEAGE_BANDS } from '@/shared/car/carCodes'

/** What a merchant wants to hear of: the chosen options of each group. */
export type Wishes = Partial<Record<'city' | 'carBrand' | 'price' | 'carAge' | 'mileage', Codes>>

export const WISH_GROUPS: { title: string; key: keyof Wishes; options: Codes }[] = [
  {
    title: '所在城市',
    key: 'city',
    options: [
      ['0', '北京'],
      ['1', '成都'],
      ['2', '长春'],
    ],
  },
  {
    title: '品牌车系',
    key: 'carBrand',
    options: [
      ['0', '奥迪A4L'],
      ['1', '宝马3系'],
    ],
  },
  {
    title: '价格区间',
    key: 'price',
    options: [
      ['1', '5万以下'],
      ['2', '5-10万'],
      ['3', '10-20万'],
      ['4', '20-30万'],
      ['5', '30-50万'],
      ['6', '50-100万'],
      ['7', '100万以上'],
    ],
  },
  { title: '车龄', key: 'carAge', options: AGE_BANDS },
  { title: '行驶里程', key: 'mileage', options: MILEAGE_BANDS },
]
