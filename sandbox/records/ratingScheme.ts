import { table } from '../tables'
import { type Merchant, merchantsOf } from './merchants'

/** By what a market rates its merchants: a report for each cycle, and marks at any time. */
interface Assessment {
  /** "1" month, "2" quarter, "3" year. */
  assessmentCycle: string
  assessmentName: string
  /** How many the cycle holds. */
  assessmentTimes: string
  ratingNo: string
}
const assessment = (cycle: number, assessmentName: string, assessmentTimes: string, ratingNo: string): Assessment => ({
  assessmentCycle: String(cycle),
  assessmentName,
  assessmentTimes,
  ratingNo,
})
const ASSESSMENTS: Record<string, Assessment[]> = {
  671: [
    assessment(1, '月度综合考核', '1', 'PJ671-1'),
    // A comma within a name parts nothing.
    assessment(2, '服务,安全考核', '2', 'PJ671-2'),
    assessment(3, '年度评级', '1', 'PJ671-3'),
  ],
  fb9: [assessment(1, '月度考核', '1', 'PJfb9-1')],
}
export const assessmentsIn = (marketId: unknown) => ASSESSMENTS[String(marketId)] ?? []
/** The last merchant of the first market takes part in nothing. */
const assessmentsOf = ({ marketId, merchantId }: Merchant) =>
  marketId === '671' && merchantsOf(marketId).at(-1)?.merchantId === merchantId ? [] : assessmentsIn(marketId)

export interface RatingItem {
  subclassId: number
  subclassName: string
  plusMinusPoints: number
  /** "1": whoever rates may change the size of the points. */
  isManualFilling: string
  categoryId: number
  categoryName: string
}
const category = (categoryId: number, categoryName: string, items: [number, string, number, string?][]) =>
  items.map(([subclassId, subclassName, plusMinusPoints, isManualFilling = '0']): RatingItem => ({
    subclassId,
    subclassName,
    plusMinusPoints,
    isManualFilling,
    categoryId,
    categoryName,
  }))
/** Switches its whole category on and off. */
export const SWITCH = 16
const ITEMS = [
  ...category(1, '经营规范', [
    [11, '车辆按区停放', 3],
    [12, '占用消防通道', -5, '1'],
    [13, '展位卫生整洁', 2, '1'],
  ]),
  ...category(2, '诚信经营', [
    [SWITCH, '参与诚信评比', 0],
    [17, '客户书面表扬', 5, '1'],
    [18, '虚假宣传', -10],
  ]),
  ...category(3, '安全管理', [
    [21, '配合安全巡查', 2],
    [22, '私拉电线', -4, '1'],
  ]),
]
/** One market has a single category. */
export const itemsIn = (marketId: unknown) =>
  assessmentsIn(marketId).length ? ITEMS.filter(({ categoryId }) => marketId === '671' || categoryId === 1) : []
export const categoriesIn = (marketId: unknown) => {
  const items = itemsIn(marketId)
  return [...new Set(items.map(({ categoryId }) => categoryId))].map((categoryId) => {
    const own = items.filter((item) => item.categoryId === categoryId)
    return { categoryId, categoryName: own[0]!.categoryName, items: own }
  })
}

export interface RatingReport {
  reportNo: string
  marketId: string
  merchantId: string
  assessmentCycle: string
  assessmentTimes: string
  ratingNo: string
}
/** Filed by the market: of its first merchant for the month, and for the quarter. */
export const ratingReports = table<RatingReport>('reportNo', () =>
  ['671', 'fb9'].flatMap((marketId) =>
    assessmentsIn(marketId)
      .slice(0, 2)
      .map(({ assessmentCycle, assessmentTimes, ratingNo }) => ({
        marketId,
        merchantId: merchantsOf(marketId)[0]!.merchantId,
        assessmentCycle,
        assessmentTimes,
        ratingNo,
        reportNo: `BG${marketId}-${assessmentCycle}`,
      })),
  ),
)

const FAMILIES: Record<string, string> = { 1: 'Month', 2: 'Quarter', 3: 'Year' }
/** The assessments of a merchant as the server packs them, with his points in each. */
export function packedAssessments(merchant: Merchant, pointsIn: (cycle: string) => number | null) {
  const own = assessmentsOf(merchant)
  const quote = (text: string) => (merchant.marketId === '671' ? `"${text}"` : text)
  const packed = (texts: string[]) => `{${texts.join()}}`
  return {
    ratingCycle: own.map(({ assessmentCycle }) => Number(assessmentCycle) - 1).join(),
    assessmentCycleMany: packed(own.map(({ assessmentCycle }) => assessmentCycle)),
    assessmentNameMany: packed(own.map(({ assessmentName }) => quote(assessmentName))),
    assessmentTimesMany: packed(own.map(({ assessmentTimes }) => assessmentTimes)),
    ratingNoMany: packed(own.map(({ ratingNo }) => quote(ratingNo))),
    ...Object.fromEntries(
      own.flatMap(({ assessmentCycle, assessmentTimes }) => {
        const family = `${FAMILIES[assessmentCycle]}${Number(assessmentTimes) > 1 ? 'Many' : 'Single'}`
        const report = ratingReports.rows.find(
          (filed) => filed.merchantId === merchant.merchantId && filed.assessmentCycle === assessmentCycle,
        )
        return [
          [`integral${family}`, pointsIn(assessmentCycle)],
          [`reportNo${family}`, report?.reportNo ?? ''],
        ]
      }),
    ),
  }
}
