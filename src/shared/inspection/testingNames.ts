import { config } from '@/config'

/** The inspection companies and kinds of inspection, as every screen names them. */
const COMPANIES: Record<string, { name: string; logo: string; system: string }> = {
  1: { name: '澜驭', logo: 'lanyu_logo', system: '澜驭检测系统' },
  2: { name: '岚川', logo: 'lanyu_logo', system: '岚川检测系统' },
  3: { name: '查博士', logo: 'chaboshi', system: '查博士检测系统' },
  4: { name: '维真验车', logo: 'weizhen_logo', system: '维真检测系统' },
  5: { name: '268D', logo: '268d_logo', system: '268D检测系统' },
  6: { name: '检车家', logo: 'jianchejia', system: '检车家检测系统' },
  7: { name: '中车检', logo: 'zgujian_logo', system: '中车检检测系统' },
  8: { name: '万高检', logo: 'wangao_logo', system: '万高检测系统' },
  9: { name: '摩托车评估', logo: 'mojian_logo', system: '摩托车评估' },
  A: { name: '中古检测', logo: 'zhonggu_logo', system: '中古检测系统' },
  B: { name: '瓜子检测系统', logo: 'guazi_logo', system: '瓜子检测系统' },
}

/** Kinds that one company sells as products of its own, by their ids. */
const PRODUCTS = {
  '26444107c5fb45d699b8bdb38f98f4fd': '事故排查检',
  cb2d63981d884130a7e9ced063a6295b: '重要部件检',
  bbddeced47154300b915646f45fadddc: '全车360°检',
  aff8991b5d4248cf93a1dd960cbcb7a7: '豪车检',
  fe3a0bce97594d5499f3080cf1703d9e: '超豪车检',
  '2b2d6731e4694859a44a0b4fa19b271d': '事故排查 3年内',
  '14de2136683b4e4a9372929a5271685b': '事故排查 9年以上',
  '68ad724408364b45ad1ea9c8f0922563': '事故排查 3-6年',
  fc69e85acc1d4027b4e0b3145cac69ad: '事故排查 6-9年',
  '33ca641c35414fefaac580b2891abc60': '免费复检',
  a4b22fec004b424fb343f7ef09a0dabd: '事故排查检测复检',
  '4d0cc0e92df64e46b41417e9c4cfd90f': '豪车检测复检',
  '76ec10f6fb48435c9fb3ee4e497d1359': '超豪车检车复检',
  '7c1a0858c5e24dce982d3c102fb218a7': '豪车检测',
  '213f0cb3c5b646fcb32b24f4239e728f': '超豪车检测',
  e97d3d07c5284e598fd129f3535c8fa3: '事故排查初检',
  c9a7d3f1906040ab8be7ccb10432d5bc: '事故排查改装车检',
  '9d5de20a82604f39b50832afc41ad6d8': '事故排查改装车复检',
  '7870c3674ff74e868258ce0aef708014': '事故排查S+',
  '1e4490fce68147a99256f943be54acb0': '豪车事故排查S+',
  fdcb72c4893641a282574b3a2be18648: '皮卡检初检',
  '06aed9cedd004ff98f5b3fc06bdc831d': '栎原异地收车初检',
  '041662ca2209409484e0ecb1e5a3ab88': '栎原异地收车复检',
  '99ad1b8c184b4d7e8b0a1530f2334780': '新能源汽车检测',
  c00a23c885ad4a97857ce77d86d12a1e: '新能源动力初检',
}

/** The name of a kind of inspection, by its code or product id. From 21 on the codes mean the companies' own kinds. */
export const testingNameState: Record<string, string> = {
  ...config.testingNameState,
  21: '标准车况检',
  22: '动力三包检',
  23: '豪车标准检',
  24: '豪车全况检',
  25: '事故排查初检',
  26: '豪车标准车况初检',
  27: '豪车动力三包初检',
  28: '豪车全车全况初检',
  29: '事故排查复检',
  30: '豪车标准车况复检',
  31: '豪车动力三包复检',
  32: '豪车全车全况复检',
  33: '栎原S+认证检测',
  34: '验车安全检',
  35: '验车安全检(含外观)',
  36: '验车性能检',
  37: '验车全车检',
  38: '普通车事故检',
  39: '豪华车事故检',
  40: '普通车全车检',
  41: '皮卡检初检',
  42: '栎原异地收车初检',
  43: '栎原异地收车复检',
  44: '栎原新能源汽车检初检',
  45: '新能源动力初检',
  46: '栎原透明车检测',
  47: '透明车深度排查',
  ...PRODUCTS,
}

const kinds = (names: Record<string, string>) => Object.entries(names).map(([id, lable]) => ({ lable, id }))

/** The companies with what each offers. Copy it before marking entries. */
export const TEST_COMPANY_ALL = [
  {
    lable: '澜驭',
    id: '1',
    checked: false,
    subAssay: kinds({ 1: '一次检', 2: '初检', 3: '复检', 21: '基础检', 22: '质保检', 23: '深度检' }),
  },
  { lable: '岚川', id: '2', checked: false, subAssay: kinds({ 2: '初检', 3: '复检' }) },
  { lable: '查博士', id: '3', checked: false, subAssay: kinds(PRODUCTS).slice(0, 15) },
  {
    lable: '维真验车',
    id: '4',
    checked: false,
    subAssay: kinds({ 1: '一次检', 2: '初检', 3: '复检', 4: '阳光包检', 5: '新三包检', 6: '性能检' }),
  },
  {
    lable: '268D',
    id: '5',
    checked: false,
    subAssay: kinds({
      2: '初检',
      3: '复检',
      14: '事故排查检',
      15: '豪车事故检',
      16: '深度检',
      17: '全车精细检普通版',
      18: '全车精细检增强版',
    }),
  },
  {
    lable: '检车家',
    id: '6',
    checked: false,
    subAssay: kinds({
      7: '基础检',
      8: '标准检',
      9: '专业检',
      10: '延保检',
      16: '深度检',
      19: '豪车检',
      20: '超豪车检',
    }),
  },
  { lable: '中车检', id: '7', checked: false, subAssay: kinds({ 2: '初检', 3: '复检' }) },
]

const FIRST_TESTS = ['事故排查检', '重要部件检', '全车360°检', '豪车检', '超豪车检']
const REPEATED_TESTS = ['免费复检', '事故排查检测复检', '豪车检测复检', '超豪车检车复检']
/** The code under which a market records a product of the outside company. */
export function chaBoShiAssayNameFilter(product: string | null | undefined, marketId?: string | null) {
  if (!config.twoGradeMarkets.includes(marketId ?? '')) return '1'
  const name = (PRODUCTS as Record<string, string>)[product ?? ''] ?? ''
  return FIRST_TESTS.includes(name) ? '2' : REPEATED_TESTS.includes(name) ? '3' : null
}

export const companyList = Object.entries(COMPANIES).map(([id, { system }]) => ({ value: system, id }))

type Side = 'left' | 'right' | null
function joined(name: string, text?: string | null, side?: Side) {
  if (!text || !side) return name
  return side === 'left' ? text + name : name + text
}

export function filterGlobalCompanyName<F = null>(
  code: string | number | null | undefined,
  fallback: F = null as F,
  text?: string | null,
  side?: Side,
) {
  const company = COMPANIES[code ?? '']
  return company ? joined(company.name, text, side) : fallback
}

/** Pictures of the app's own. */
export const companyLogo = (code?: string | number | null) =>
  `/static/merchantBalance/${filterGlobalCompanyLogo(code)}.png`
export const filterGlobalCompanyLogo = (code?: string | number | null) => COMPANIES[code ?? '']?.logo ?? 'lanyu_logo'

/** What the company calls a kind of inspection. */
export function filterGlobalTestingName(
  company: string | number | null | undefined,
  kind: string | number | null | undefined,
  text?: string | null,
  side?: Side,
) {
  const own = TEST_COMPANY_ALL.find(({ id }) => id === String(company))?.subAssay.find(({ id }) => id === String(kind))
  const name = own?.lable ?? testingNameState[kind ?? '']
  return name ? joined(name, text, side) : null
}
