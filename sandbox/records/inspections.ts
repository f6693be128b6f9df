import { daysAgo, hexId } from '../make'
import { table } from '../tables'
import { carPictures, cars } from './cars'
import type { InspectionOrder } from './orders'

// What an inspection of each kind looks at.

interface CheckItem {
  secondaryClassificationName: string
  resultDesc: string | null
  isNormal?: string
  isResultDesc?: string | null
  imgUrl?: string | null
  remarks?: string | null
}
export interface CheckGroup {
  topCategoryName: string
  dataArray: CheckItem[]
}
const FAULTS = '划痕,凹陷,锈蚀,更换'
const group = (topCategoryName: string, names: string, faults: string | null = FAULTS): CheckGroup => ({
  topCategoryName,
  dataArray: names
    .split(' ')
    .filter(Boolean)
    .map((name) => ({ secondaryClassificationName: name, resultDesc: name === '随车铭牌' ? null : faults })),
})
const SIDES = ['左前', '右前', '左后', '右后', '中部']
const PARTS =
  '翼子板 车门 门槛 立柱 轮毂 轮胎 减振器 悬架 制动盘 制动片 车窗 密封条 饰板 把手 灯具 线束 地板 纵梁 护板 螺栓'.split(
    ' ',
  )

const BASICS = group('基本信息', '车架号 品牌型号 牌照号码 初登日期 表显里程（KM） 车身颜色 使用性质 燃料种类', null)
const ALL_BASICS = group(
  '基本信息',
  '车架号 品牌型号 车辆所在地 车辆制造商 牌照号码 车辆归属地 初登日期 出厂日期 车身颜色 座椅颜色 核定载客数 发动机号 ' +
    '表显里程（KM） 零售价 使用性质 进气方式 燃料种类 变速箱 驱动形式 档位数 环保标准 行驶证书 登记证书 检测价格',
  null,
)
const PAPERS =
  '年检有效期 交强险日期 商业险日期 过户次数 车船税证明 登记证书 购车发票 购置税证书 进口关单 车辆选配单 随车工具 保养手册'
const BODY = group('外观检查', '前保险杠 引擎盖 车顶 后备箱盖 后保险杠 随车铭牌')
const INSIDE = group('内饰检查', '方向盘 仪表台 座椅 安全带 天窗', '磨损,污渍,破损')
const ENGINE = group('机舱检查', '发动机 变速箱 冷却系统 蓄电池', '漏油,异响,老化')
const EVERY = group('全车检查', PARTS.flatMap((part) => SIDES.map((side) => side + part)).join(' '))

const VIEWS = '左前45度 右后45度 正面 仪表盘 发动机舱'.split(' ')
interface Template {
  groups: CheckGroup[]
  photos: string[]
}
const TEMPLATES: Record<string, Template> = {
  1: { groups: [ALL_BASICS, group('相关证件', PAPERS, null), BODY, INSIDE, ENGINE], photos: VIEWS },
  2: { groups: [BASICS, BODY, INSIDE], photos: VIEWS.slice(0, 3) },
  3: { groups: [BASICS, BODY], photos: [] },
  12: { groups: [BASICS, EVERY], photos: VIEWS.slice(0, 2) },
  21: { groups: [BASICS, group('相关证件', '过户次数 登记证书', null), BODY, ENGINE], photos: [] },
  22: { groups: [group('相关证件', '', null), BODY], photos: VIEWS.slice(0, 2) },
}
export const templateOf = (kind: unknown) => TEMPLATES[String(kind).trim()] ?? TEMPLATES[2]!

/** The texts that a report asks for; one market asks for none. */
export const descriptionsOf = (marketId: string) =>
  marketId === 'fb9'
    ? []
    : ['2', '3', '4', '5', '6', '7', '10'].map((testDispose) => ({
        testDispose,
        describe: null,
        MailtruckReportConfigList:
          testDispose === '2'
            ? ['车况良好，无重大事故', '车况一般，存在钣金修复'].map((textDescription) => ({ textDescription }))
            : [],
      }))

/** What the steps of an inspection have saved. */
export interface InspectionReport {
  orderSn: string
  documents?: Record<string, unknown>
  photos?: { secondaryClassificationName: string; imgUrl?: string | null }[]
  groups?: CheckGroup[]
  result?: {
    noSeriousAccident: string
    noBurningAccident: string
    noBubbleAccident: string
    describeList: { testDispose: string; describe: string | null }[]
    pictureReceipts: { receiptPictureUrl: string; receiptName: string }[] | null
  }
}
const reports = table<InspectionReport>('orderSn', () => [])
export const savedReport = (orderSn: string) => reports.find(orderSn) ?? reports.add({ orderSn })

/** The report of an order; one from before the sandbox's time is made up as an inspector would have left it. */
export function reportOf(order: Pick<InspectionOrder, 'testAssay' | 'orderResultTesting' | 'carId'>, orderSn: string) {
  const saved = reports.find(orderSn)
  if (saved?.result || !['2', '3'].includes(order.orderResultTesting)) return saved ?? { orderSn }
  const { groups, photos } = templateOf(order.testAssay)
  const failed = order.orderResultTesting === '3'
  const pictures = carPictures(order.carId, 6).split(',')
  return {
    orderSn,
    documents: { validateDate: '2026-05', transferNum: 1, isRegistration: '1', isInvoice: '0', isMaintain: '1' },
    photos: photos.map((name, index) => ({ secondaryClassificationName: name, imgUrl: pictures[index] })),
    groups: groups.map((one, place) => ({
      ...one,
      dataArray: one.dataArray.map((item, index) =>
        place === groups.length - 1 && index < (failed ? 2 : 1)
          ? {
              ...item,
              isNormal: '0',
              isResultDesc: '划痕',
              imgUrl: pictures.slice(0, 3 - index).join(),
              remarks: '长约10厘米',
            }
          : { ...item, isNormal: '1', isResultDesc: null, imgUrl: null },
      ),
    })),
    result: {
      noSeriousAccident: failed ? '1' : '0',
      noBurningAccident: '0',
      noBubbleAccident: '0',
      describeList: [{ testDispose: '2', describe: failed ? '车身纵梁有修复痕迹' : '车况良好，无重大事故' }],
      pictureReceipts: [{ receiptPictureUrl: pictures[5]!, receiptName: '车架号拓印' }],
    },
  } satisfies InspectionReport
}

// Inspections by people from outside.

export interface OutsideInspection {
  id: string
  marketId: string
  /** Whose entry it is; merchants and agencies see their own. */
  merchantId?: string
  agencyId?: string
  vin: string
  currentPlateNumber: string
  /** "1" passed, "2" failed. */
  inspectionStatus: string
  inspectionReason: string
  inspectionUrl: string
  subCompanyName: string
  createDate: string
  /** Taken off the black list, and why. */
  revokeReason?: string
}
/** A VIN of which the market wants no outside inspection. */
export const BANNED_VIN = 'LSVAM4187C2100099'
export const outsideInspections = table<OutsideInspection>('id', () =>
  Array.from({ length: 15 }, (_, index) => {
    const failed = index % 5 === 1 || index % 5 === 3
    return {
      id: hexId('outside', index),
      marketId: '671',
      vin: `LSVAM4187C2${String(200_100 + index * 37)}`,
      currentPlateNumber: index % 3 ? `浙A${10_234 + index * 311}` : `浙AD${10_234 + index * 311}`,
      inspectionStatus: failed ? '2' : '1',
      inspectionReason: failed ? '车身纵梁变形' : '',
      inspectionUrl: index === 1 ? '/host/cars/other-3.jpg' : '',
      subCompanyName: index % 2 ? '安捷外检' : '顺通外检',
      createDate: daysAgo(index, 16 - (index % 5)),
    }
  }),
)

// Inspections of another kind, which the app only reads.

export interface FeedEntry {
  id: string
  marketId: string
  merchantId: string
  carImg: string
  brandName: string
  seriesName: string
  styleName: string
  vin: string
  currentPlateNumber: string
  createDate: string
  /** First inspection or repeated. */
  orderType: string
  /** "0" running, "1" finished. */
  status: string
  accidentType: string
  level: string
}
const ACCIDENTS = ['', 'ACCIDENT_MAJOR', 'ACCIDENT_BURN', 'ACCIDENT_SOAK']
export const feed = table<FeedEntry>('id', () =>
  cars.rows
    .filter(({ marketId }) => marketId === '671')
    .slice(20, 50)
    .map((car, index) => ({
      id: hexId('feed', car.id),
      marketId: car.marketId,
      merchantId: car.merchantId,
      carImg: index === 3 ? '' : car.displayImgUrl,
      brandName: car.brandName,
      seriesName: car.seriesName,
      styleName: car.styleName,
      vin: car.vin,
      currentPlateNumber: car.currentPlateNumber,
      createDate: daysAgo(index, 15),
      orderType: index % 2 ? 'RE_INSPECT' : 'INIT_INSPECT',
      status: index % 4 === 2 ? '0' : '1',
      accidentType: ACCIDENTS[index % 4]!,
      level: `LEVEL_${(index % 5) + 1}`,
    })),
)
const FEED_GROUPS = [BODY, INSIDE, ENGINE]
/** Its categories, the second of them without totals. */
export const feedReport = ({ id, vin, accidentType, level, createDate }: FeedEntry) => {
  const flawed = (place: number) => accidentType && place === 0
  return {
    categories: FEED_GROUPS.map(({ topCategoryName, dataArray }, place) => ({
      id: `${place + 1}`,
      cateName: topCategoryName,
      resultArrayList: dataArray.map(({ secondaryClassificationName: cateName }, index) => ({
        cateName,
        defects: flawed(place) && index === 0 ? '钣金修复，漆面不均' : null,
        image: flawed(place) && index === 0 ? carPictures(id, 2) : null,
      })),
    })),
    flaws: accidentType ? [{ pid: '1' }] : [],
    pictures: vin.endsWith('7')
      ? []
      : [1, 2, 3].map((view) => ({ imageUrl: `/host/cars/${id}-${view}.jpg`, name: VIEWS[view] })),
    basics: {
      testCarBase: { accidentType, level, inspector: '丁志刚', reportDate: createDate.slice(0, 10) },
      testCarCateTotal: FEED_GROUPS.flatMap(({ dataArray }, place) =>
        place === 1 ? [] : [{ id: `${place + 1}`, total: dataArray.length, flaw: flawed(place) ? 1 : 0 }],
      ),
    },
  }
}
