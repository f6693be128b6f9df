/** Code lists of stock cars, as [code, name] in the order in which filters offer them. */
type Codes = readonly (readonly [code: string, name: string])[]

export const nameOf = (codes: Codes, code: unknown) => codes.find(([known]) => known === String(code))?.[1]

export const FROZEN = [
  ['0', '未冻结'],
  ['1', '已冻结'],
  ['2', '待冻结'],
] as const
export const RFID_BOUND = [
  ['1', '已绑定RFID'],
  ['0', '未绑定RFID'],
] as const
export const PRICE_BANDS = [
  ['1', '0-5万'],
  ['2', '5-10万'],
  ['3', '10-20万'],
  ['4', '20-30万'],
  ['5', '30-50万'],
  ['6', '50-100万'],
  ['7', '100万以上'],
] as const
export const AGE_BANDS = [
  ['1', '1年内'],
  ['2', '1-3年'],
  ['3', '3-5年'],
  ['4', '5-8年'],
  ['5', '8-10年'],
  ['6', '10年以上'],
] as const
export const MILEAGE_BANDS = [
  ['1', '1万公里内'],
  ['2', '3万公里内'],
  ['3', '6万公里内'],
  ['4', '10万公里内'],
  ['5', '10万公里以上'],
] as const
export const BODY_TYPES = [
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
].map((name) => [name, name] as const)
export const QUOTA_STATES = [
  ['0', '绑定待审核'],
  ['1', '通过绑定'],
  ['2', '驳回绑定'],
  ['3', '解绑待审核'],
  ['4', '通过解绑'],
  ['5', '驳回解绑'],
] as const
export const TESTING_STATES = [
  ['6', '未检测'],
  ['2', '检测通过'],
  ['3', '检测不通过'],
  ['4', '检测取消'],
  ['1', '待检测'],
  ['5', '检测超期'],
] as const
export const TESTING_KINDS = [
  '一次检',
  '初检',
  '复检',
  '阳光包检',
  '新三包检',
  '性能检',
  '基础检',
  '标准检',
  '专业检',
  '延保检',
  '三非检测',
  '精细检测',
  '豪车检测',
  '事故排查检测',
  '豪车事故检测',
  '深度检测',
  '全车精细检测普通版',
  '全车精细检测增强版',
  '豪车检',
  '超豪车检',
  '基础检',
  '质保检',
  '深度检',
].map((name, index) => [String(index + 1), name] as const)

export const STOCK_STATES: Record<string, { label: string; tone: 'done' | 'waiting' | 'refused' | 'notice' | 'idle' }> =
  {
    0: { label: '已在库', tone: 'done' },
    1: { label: '已上架', tone: 'notice' },
    2: { label: '已出库', tone: 'idle' },
    3: { label: '待入库', tone: 'waiting' },
    4: { label: '待出库', tone: 'waiting' },
    5: { label: '待上架', tone: 'waiting' },
  }
