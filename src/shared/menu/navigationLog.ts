import { config } from '@/config'
import { allPages, type PageStyle } from '@/frame/routes'
import { afterNavigation, type Page, stack } from '@/frame/stack'

import type { MenuGroup } from './menuTable'
import { setDailyLogMenu } from './usageLog'

/** One step of the way to a page. Paths stand without their leading "/". */
export interface PageCrumb {
  label: string
  path: string
}

const HOME = 'pages/home/index_v3/index_v3'
const CAR_LIST = 'pages/carAdmin/carFivePge/guanli/guanli'
const CAR_CONDITION = 'pages/loosInsurance/carConditionPage/carConditionPage'

const ALL_ROUTES: Record<string, string> = {
  'pages/home/roleCarList/roleCarList': '车源',
  'pages/home/workbench/workbench': '工作台',
  'pages/statisticsData/Statistics/Statistics': '数据',
  'pages/me/indexVer2/indexVer2': '我的',
}
/** Tab roots that stand in the breadcrumb themselves. */
const ROOT_CRUMBS = ['pages/home/roleCarList/roleCarList', 'pages/me/indexVer2/indexVer2']

/** Tab roots, and pages that log their own visit with more detail. */
const FINAL_SPECIAL_PAGES = [
  ...Object.keys(ALL_ROUTES),
  'pages/carWholesale/whoLesaleList/whoLesaleList',
  'pages/carAdmin/carAction/carInfo/carInfo',
  'pages/carWholesale/wholesaleDetail/wholesaleDetail',
  'pages/microShop/shopCarInfo/shopCarInfo',
  'pages/carWholesale/belongArchiveInfoPage/belongArchiveInfoPage',
  'pages/carWholesale/carByWholesale/carByWholesale',
  'pages/carWholesale/whoCoutrolInfo/whoCoutrolInfo',
  CAR_CONDITION,
]
/** Titled as the add form, but edit forms too. */
const FINAL_MODIFY_PAGES = ['pages/merchantMembers/newAddOrderPage', 'pages/ticket/addrise/addrise']
const UNLOGGED = [
  '经销平台',
  '电子账户',
  '收车订单',
  '销售订单',
  '结算分润',
  '我要收车',
  '我要卖车',
  '收购过户',
  '销售过户',
]
const CAR_LISTS: Record<string, string> = {
  zaiku: '在库车辆',
  dairuku: '待入库',
  daichuku: '待出库',
  yichuku: '出库⻋辆',
  daishangjia: '待上架',
  yishangjia: '上架⻋辆',
}

const pathOf = (page: Page) => page.route.slice(1)
const lowest = (path: string) => stack.find((page) => pathOf(page) === path)
/** A field that a page exposes, else the value it was opened with. */
const field = (page: Page | undefined, name: string) =>
  (page?.instance as Record<string, unknown> | null | undefined)?.[name] ?? page?.query[name]
const isText = (value: unknown) => typeof value === 'string' && value !== ''

/** True when some path of the list ends with the route. */
export const isInArrByPath = (route: string, paths: string[]) => paths.some((path) => path.endsWith(route))

/** The vehicle management list goes by the name of its list kind. */
export const getLabelByGuanli = (fallback = '') => CAR_LISTS[String(field(lowest(CAR_LIST), 'type'))] ?? fallback

let menus: MenuGroup[] = []
/** The label of a page in the workbench menu; empty when no entry leads there. */
export function getLableByRoutePathFromBench(route: string): string {
  if (!route) return ''
  const leadsThere = ({ path }: MenuGroup['list'][number]) =>
    Array.isArray(path)
      ? path.some((choice) => choice.path.endsWith(route))
      : path?.includes('?')
        ? path.includes(route)
        : !!path?.endsWith(route)
  for (const group of menus) {
    const entry = group.list.find(leadsThere)
    if (!entry) continue
    if (route === CAR_LIST) return getLabelByGuanli(entry.lable)
    if (route === CAR_CONDITION && String(field(lowest(route), 'type')) === '1') return '维保查询'
    return entry.lable
  }
  const below = stack[stack.length - 2]
  const isTransfer = route === 'pages/ticket/addTicket/addTicket' && below
  return isTransfer && pathOf(below) !== 'pages/transfterRecodePage/transfterRecodePage' ? '过户录入' : ''
}

/** The label of a page: its menu entry, else its title, told apart where one page serves several ends. */
export function getLableByRoutePathFromPages(route: string, pages: Record<string, PageStyle>): string {
  const title = pages[`/${route}`]?.title ?? ''
  const menuLabel = getLableByRoutePathFromBench(route)
  if (menuLabel || !title) return menuLabel
  const page = lowest(route)
  if (!page) return title
  const hasId = isText(field(page, 'id'))
  if (route === CAR_LIST) return getLabelByGuanli(title)
  if (route === 'pages/staff/createStaff/createStaff') return hasId ? '编辑员工' : '新增员工'
  if (route === 'pages/preTransfer/preTransferAddModifyPage/preTransferAddModifyPage')
    return hasId ? '编辑预过户' : '新增预过户'
  if (!isInArrByPath(route, FINAL_MODIFY_PAGES)) return title
  const params = field(page, 'params') as { id?: unknown } | undefined
  return hasId || isText(params?.id) ? title.replace('新增', '编辑') : title
}

let breadcrumb: PageCrumb[] = []
/** The labels that led to the present page, joined by "-". */
export const getGlobalRouteLabels = () => breadcrumb.map((crumb) => crumb.label).join('-')
export const getGlobalRouteLastLabel = () => breadcrumb[breadcrumb.length - 1]?.label ?? ''

/** Posts a breadcrumb to the usage log, unless its page logs itself. */
export function buriedPointsAction(crumbs: PageCrumb[]) {
  const last = crumbs[crumbs.length - 1]
  if (!last || isInArrByPath(last.path, FINAL_SPECIAL_PAGES) || UNLOGGED.includes(last.label)) return
  setDailyLogMenu(last.label, crumbs.map((crumb) => crumb.label).join('-'))
}

async function rebuild() {
  const pages = await allPages()
  // The table brings its icons along: too heavy for the first load.
  menus = (await import('./menuTable')).BENCHLIST
  const [bottom, ...above] = stack.map(pathOf)
  const crumbs: PageCrumb[] = []
  let complete = true
  if (bottom && (bottom === HOME || ALL_ROUTES[bottom])) {
    if (ROOT_CRUMBS.includes(bottom)) crumbs.push({ label: ALL_ROUTES[bottom]!, path: bottom })
    for (const path of above) {
      const label = getLableByRoutePathFromPages(path, pages)
      if (label) crumbs.push({ label, path })
      else complete = false
    }
  }
  breadcrumb = crumbs
  if (complete) buriedPointsAction(crumbs)
}

/** Follows every opened, replaced and switched page, failed navigations included; called once at launch. */
export function initRouterInterceptor() {
  afterNavigation((kind, error) => {
    if (kind === 'back' || kind === 'relaunch') return
    if (error && config.isLog) console.log('addInterceptor fail', error)
    setTimeout(() => void rebuild(), 300)
  })
}
