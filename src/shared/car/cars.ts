import { verifyFunc } from '@/common/checks'
import { me } from '@/session/me'
import { power } from '@/session/power'

import { BODY_TYPES } from './carCodes'

/** What several pages read of a car record. */
export interface CarPictures {
  leftFrontDegreesPic?: string | null
  rightFrontImg?: string | null
  frontImg?: string | null
  leftRearImg?: string | null
  rightRearImg?: string | null
  rearImg?: string | null
  frontRowImg?: string | null
  rearRowImg?: string | null
  dashboardPic?: string | null
  /** Further pictures, joined by commas. */
  coverUrl?: string | null
  sharePath?: string | null
}

export const fuelType = [
  '汽油',
  '柴油',
  '电动',
  '插电混动',
  '增程式',
  '油电混动',
  '轻混',
  '油气混合',
  '天然气',
  '氢燃料',
  '其他',
].map((name) => ({ name }))
/** True for a car that runs on fuel: blue plate. What can be charged or runs on hydrogen bears the green one. */
export const isTanker = (car?: { fuelType?: string | null } | null) =>
  !/电动|插电|插混|增程|氢/.test(car?.fuelType ?? '')

export const carType = BODY_TYPES.map(([name]) => ({ name }))

export const emissionStandardList = ['国I', '国II', '国III', '国IV', '国V', '国VI', '国VIb', '新能源', '其他']

/** `type` is the colour with which lists and charts draw the name; the last row stands for unknown names. */
export const exteriorColorList = [
  { name: '黑色', type: '#1F2329' },
  { name: '白色', type: '#F1F2F3' },
  { name: '银灰色', type: '#B8BEC7' },
  { name: '深灰色', type: '#5C6370' },
  { name: '红色', type: '#D92D32' },
  { name: '蓝色', type: '#2459D9' },
  { name: '绿色', type: '#1E8E5A' },
  { name: '黄色', type: '#F5C518' },
  { name: '橙色', type: '#F47B20' },
  { name: '棕色', type: '#7A4B2A' },
  { name: '咖啡色', type: '#5A3A28' },
  { name: '香槟色', type: '#E3CFA4' },
  { name: '金色', type: '#CBA135' },
  { name: '紫色', type: '#7048B6' },
  { name: '粉红色', type: '#F2A0B5' },
  { name: '银色', type: '#D3D7DD' },
  { name: '其他', type: '#9298A3' },
]
export const interiorColorList = [
  { name: '黑色', type: '#1F2329' },
  { name: '米黄', type: '#E8D9B5' },
  { name: '米灰', type: '#CFCBC2' },
  { name: '灰色', type: '#8A9099' },
  { name: '白色', type: '#F1F2F3' },
  { name: '棕色', type: '#7A4B2A' },
  { name: '红色', type: '#A8262B' },
  { name: '蓝色', type: '#2C4A8A' },
  { name: '橙色', type: '#D9702B' },
  { name: '双色', type: '#B59A7A' },
  { name: '其他', type: '#9298A3' },
]

/** The fixed views of a car in the order of the photo grid, with the codes of its "first picture". */
export const CAR_VIEWS = [
  ['leftFrontDegreesPic', '左前45°照片', 1],
  ['rightFrontImg', '右前45°照片', 4],
  ['frontImg', '车辆正前方照片', 5],
  ['leftRearImg', '左后45°照片', 6],
  ['rightRearImg', '右后45°照片', 7],
  ['rearImg', '车辆正后方照片', 8],
  ['frontRowImg', '车辆前排照片', 9],
  ['rearRowImg', '车辆后排照片', 10],
  ['dashboardPic', '组合仪表（怠速）照片', 2],
] as const
const FIRST_OF_FURTHER = 3

/** A copy of the car whose `coverUrl` lists all its pictures, the chosen one first. */
export function dealWithCarImgs<C extends CarPictures>(car: C, code: number | string | null = null): C {
  const further = car.coverUrl ? car.coverUrl.split(',') : []
  const views = CAR_VIEWS.map(([name, , own]) => ({ own, picture: car[name] as string })).filter(
    ({ picture }) => !verifyFunc(picture),
  )
  const chosen = Number(code)
  const pictures = views
    .sort((a, b) => Number(b.own === chosen) - Number(a.own === chosen))
    .map(({ picture }) => picture)
  const lead = chosen === FIRST_OF_FURTHER ? further.splice(0, 1) : []
  return { ...(JSON.parse(JSON.stringify(car)) as C), coverUrl: [...lead, ...pictures, ...further].join(',') }
}

/**
 * The way back: the pictures beside the fixed views, and the code of the one that comes first. A view whose picture is
 * not among all was removed, on a way that does not tell the server of single views.
 */
export function furtherCarImgs(car: CarPictures) {
  const all = (car.coverUrl ?? '').split(',').filter(Boolean)
  const further = [...all]
  for (const [name] of CAR_VIEWS) {
    const index = further.indexOf(car[name] ?? '')
    if (index >= 0) further.splice(index, 1)
  }
  const view = CAR_VIEWS.find(([name]) => car[name] && car[name] === all[0])
  const removed = all.length ? CAR_VIEWS.filter(([name]) => car[name] && !all.includes(car[name])) : []
  return {
    further,
    first: view?.[2] ?? FIRST_OF_FURTHER,
    removed: Object.fromEntries(removed.map(([name]) => [name, null])),
  }
}

const first = (pictures?: string | null) => pictures?.split(',')[0] ?? ''
/** The cover picture of a car; empty when it has none. */
export const getImgUrlByCar = (car?: CarPictures | null) => first(car?.coverUrl) || (car?.sharePath ?? '')
/** The small picture that goes with a shared car. */
export const getImgUrlByCarinfo = (car?: CarPictures | null) => car?.sharePath || first(car?.coverUrl)

/** The lowest price of a car is for its own merchant and the market's side only. */
export const isShowSalesMinimunPriceCentsByCarinfo = (car?: {
  salesMinimunPriceCents?: unknown
  relationId?: string | null
}) =>
  !verifyFunc(car?.salesMinimunPriceCents) &&
  (power('merchan') || (!!car?.relationId && car.relationId === me.merchantId))

/** In stock, but out of the market for a while. */
export const isTmpOut = (car?: { state?: string | null; inOutState?: string | null } | null) =>
  car?.state !== '2' && car?.inOutState === '1'
