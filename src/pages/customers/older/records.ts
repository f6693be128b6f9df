import type { CarChoice } from '@/api/carCatalogue'
import { type OlderBuyer, type OlderCar, type OlderSeller, SERVICES } from '@/api/customer'
import type { Market } from '@/api/market'
import type { MerchantOfMarket } from '@/api/merchant'
import type { Visitor } from '@/api/visitorManage'
import { ifCarCode, isPhone } from '@/common/checks'
import { provincesWithCities } from '@/common/cities'
import type { Codes } from '@/common/codes'
import { carYears } from '@/common/dates'
import { chooseRow } from '@/composables/asks'
import type { FormRow } from '@/composables/formRows'
import { blank, type Check } from '@/composables/useForm'
import { choose, toast } from '@/frame'
import { me } from '@/session/me'
import { power } from '@/session/power'
import { brandedName } from '@/shared/car/carRules'

import { OLDER_SOURCES } from './cards'

export type Buyer = OlderBuyer & { customerCars: OlderCar[] }
export type Seller = OlderSeller & { customerCar: OlderCar }

export const noCar = (): OlderCar => ({ brand: '', brandName: '', cars: '', carsName: '', model: '', modelName: '' })
/** As the forms show it. */
export const olderCarName = ({ brandName, carsName, modelName }: OlderCar) =>
  brandedName({ brandName, seriesName: carsName, styleName: modelName })
const home = () => ({
  marketId: me.marketId,
  marketName: me.marketName,
  merchantId: me.merchantId,
  merchantName: me.merchantName,
})
const customer = () => ({
  cuName: '',
  cuPhone: '',
  cuSex: '1',
  cuProvince: '',
  cuCity: '',
  cuSource: '',
  cuStatus: '',
  minPrice: 3,
  maxPrice: 15,
  mileage: '',
  remark: '',
  ...home(),
})
export const newBuyer = (): Buyer => ({
  ...customer(),
  ...(Object.fromEntries(SERVICES.map(([flag]) => [flag, '1'])) as Record<(typeof SERVICES)[number][0], string>),
  customerCars: [noCar()],
})
export const newSeller = (): Seller => ({ ...customer(), color: '', registrationTime: '', customerCar: noCar() })
export const newVisitor = (): Visitor => ({
  id: '',
  visitorName: '',
  visitorSex: '1',
  visitorTel: '',
  visitorPlateNumber: '',
  visitorDate: '',
  remark: '',
  ...home(),
})

type Home = ReturnType<typeof home>
/** Who is above a market names it, who is above a merchant names him. */
export function homeRows<T>(): FormRow<T>[] {
  const market: FormRow<Home> = {
    kind: 'pick',
    label: '所属市场',
    hint: '请选择所属市场',
    key: 'marketName',
    required: true,
    async pick({ marketId }: Home) {
      const chosen = await choose<Market>('/pages/common/marketSelect/marketSelect')
      if (!chosen || chosen.marketId === marketId) return
      return { marketId: chosen.marketId, marketName: chosen.marketName, merchantId: null, merchantName: null }
    },
  }
  const merchant: FormRow<Home> = {
    kind: 'pick',
    label: '所属车商',
    hint: '请选择所属车商',
    key: 'merchantName',
    async pick({ marketId, marketName }: Home) {
      if (!marketName) return toast('请先选择所属市场')
      const chosen = await choose<MerchantOfMarket>('/pages/common/merchantSelect/merchantSelect', { marketId })
      return chosen ? { merchantId: chosen.merchantId, merchantName: chosen.merchantName } : undefined
    },
  }
  const rows = [...(power('market') ? [market] : []), ...(power('merchan') ? [merchant] : [])]
  return rows as unknown as FormRow<T>[]
}

export const OLDER_SEXES: Codes = [
  ['1', '男'],
  ['2', '女'],
]
const PRICES: [name: string, low: number, high: number | null][] = [
  ['0-3万', 0, 3],
  ['3-5万', 3, 5],
  ['5-10万', 5, 10],
  ['10-15万', 10, 15],
  ['15-20万', 15, 20],
  ['20-30万', 20, 30],
  ['30-50万', 30, 50],
  ['50万以上', 50, null],
]
const COLORS = '黑色 白色 红色 紫色 银灰色 绿色 黄色 深灰色 棕色 香槟色 橙色 蓝色 其他'.split(' ')

type Customer = ReturnType<typeof customer>
async function chooseRegion() {
  const provinces = provincesWithCities().map((province) => ({ ...province, lable: province.name }))
  const province = await chooseRow('请选择省份', provinces, { atOnce: true })
  if (!province) return
  const cities = province.provinces.map(({ name }) => ({ lable: name }))
  const city = await chooseRow('请选择城市', cities, { atOnce: true })
  return city && { cuProvince: province.name, cuCity: city.lable }
}
async function choosePrice() {
  const row = await chooseRow(
    '请选择价格区间',
    PRICES.map(([lable, minPrice, maxPrice]) => ({ lable, minPrice, maxPrice })),
  )
  return row && { minPrice: row.minPrice, maxPrice: row.maxPrice as number }
}
export const customerRows = <T>(): FormRow<T>[] => {
  const rows: FormRow<Customer>[] = [
    { kind: 'text', label: '客户名称', hint: '请输入客户名称', key: 'cuName', required: true },
    { kind: 'choice', label: '性别', key: 'cuSex', options: OLDER_SEXES },
    { kind: 'text', label: '联系电话', hint: '请输入联系电话', key: 'cuPhone', phone: true, limit: 11, required: true },
    {
      kind: 'pick',
      label: '所在地区',
      hint: '请选择所在地区',
      key: 'cuCity',
      pick: chooseRegion,
      text: ({ cuProvince, cuCity }) => [cuProvince, cuCity].filter(Boolean).join(' '),
    },
    { kind: 'list', label: '客户来源', hint: '请选择客户来源', key: 'cuSource', options: OLDER_SOURCES },
    { kind: 'choice', label: '客户等级', key: 'cuStatus', options: ['A', 'B', 'C'] },
    {
      kind: 'range',
      label: '价格',
      keys: ['minPrice', 'maxPrice'],
      hints: ['最低价', '最高价'],
      unit: '万元',
      slider: [0, 100],
    },
    { kind: 'pick', label: '价格区间', hint: '请选择价格区间', text: () => '', pick: choosePrice },
    { kind: 'number', label: '里程', hint: '请输入里程数', key: 'mileage', unit: '万公里' },
  ]
  return rows as unknown as FormRow<T>[]
}
export const sellerRows: FormRow<Seller>[] = [
  { kind: 'list', label: '车辆颜色', hint: '请选择颜色', key: 'color', options: COLORS },
  { kind: 'date', label: '上牌时间', key: 'registrationTime', by: 'month', ...carYears() },
]
export const serviceRows: FormRow<Buyer>[] = SERVICES.map(([key, label]) => ({
  kind: 'switch',
  label,
  key,
  values: ['0', '1'],
}))
export const remarkRows = <T extends { remark: string }>(): FormRow<T>[] =>
  [
    { kind: 'longText', label: '备注', hint: '请输入备注内容，不超过75个字。', key: 'remark', limit: 75 },
  ] as unknown as FormRow<T>[]

export async function chooseCar(): Promise<OlderCar | undefined> {
  const car = await choose<CarChoice>('/pages/common/brandModel/brandModel', { chexing: true })
  const text = (id: unknown) => String(id ?? '')
  return (
    car && {
      brand: text(car.brandId),
      brandName: car.brandName,
      cars: text(car.seriesId),
      carsName: car.seriesName,
      model: text(car.styleId),
      modelName: car.styleName,
    }
  )
}

const customerChecks: Check<Customer>[] = [
  [blank('marketName'), '请选择所属市场'],
  [blank('cuName'), '请输入客户名称'],
  [({ cuPhone }) => !isPhone(cuPhone), '请正确填写客户电话', 'cuPhone'],
]
export const buyerChecks: Check<Buyer>[] = [
  ...(customerChecks as unknown as Check<Buyer>[]),
  [({ customerCars }) => !customerCars[0]?.carsName, '至少选择一种品牌车系', 'customerCars'],
  [({ customerCars }) => customerCars.some(({ carsName }) => !carsName), '请选择最后一项车系', 'customerCars'],
]
export const sellerChecks: Check<Seller>[] = [
  ...(customerChecks as unknown as Check<Seller>[]),
  [({ customerCar }) => !customerCar.carsName, '请选择品牌车系', 'customerCar'],
]
export const visitorChecks: Check<Visitor>[] = [
  [blank('visitorName'), '请填写客户姓名'],
  [blank('visitorSex'), '请选择用户性别'],
  [({ visitorTel }) => !isPhone(visitorTel), '请填正确写用户电话', 'visitorTel'],
  [({ visitorPlateNumber }) => !ifCarCode(visitorPlateNumber.trimEnd()), '请正确填写车牌号', 'visitorPlateNumber'],
  [blank('visitorDate'), '请填写来访时间'],
  [blank('marketName'), '请选择所属市场'],
  [blank('merchantName'), '请选择所属车商'],
]
