/** What the shops' car lists offer. A range is written as its ends, parted by a comma; an empty end is open. */
type Choices = readonly (readonly [name: string, value: string])[]

export const PRICES: Choices = [
  ['默认价格', ','],
  ['0-5万', '0,5'],
  ['5-10万', '5,10'],
  ['10-20万', '10,20'],
  ['20-30万', '20,30'],
  ['30-50万', '30,50'],
  ['50-100万', '50,100'],
  ['100万以上', '100,'],
]
export const AGES: Choices = [
  ['默认车龄', ','],
  ['1年', '0,1'],
  ['1-3年', '1,3'],
  ['3-5年', '3,5'],
  ['5-8年', '5,8'],
  ['8-10年', '8,10'],
  ['10年以上', '10,'],
]
export const MILEAGES: Choices = [
  ['1万公里内', '0,1'],
  ['3万公里内', '0,3'],
  ['6万公里内', '0,6'],
  ['10万公里内', '0,10'],
  ['10万公里以上', '10,'],
]
export const DISPLACEMENTS: Choices = [
  ['1.0以内', '0,1'],
  ['1-1.5', '1,1.5'],
  ['1.5-2.0', '1.5,2'],
  ['2.0-3.0', '2,3'],
  ['3.0以上', '3,'],
]
export const BODIES: Choices = [
  '微型车',
  '小型车',
  '紧凑型',
  '中型车',
  '中大型',
  '大型车',
  'MPV',
  'SUV',
  '跑车',
  '皮卡',
  '微面',
  '电动车',
  '其他',
].map((name, index) => [name, String(index + 1)])
const same = (names: string): Choices => names.split(' ').map((name) => [name, name])
export const TRANSMISSIONS = same('手动 自动 AT 双离合 CVT AMT 其他')
export const COLOURS = same('黑色 白色 红色 紫色 银灰色 绿色 黄色 深灰色 棕色 香槟色 橙色 蓝色 银色 灰色 其他')

/** The name of a choice in force; an open end may be missing altogether. */
export const nameOfRange = (choices: Choices, from: unknown, to: unknown) =>
  choices.find(([, value]) => value === `${from ?? ''},${to ?? ''}`)?.[0]
