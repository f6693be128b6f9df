import { defineStore } from 'pinia'

import { settings } from '@/config/settings'
import { reLaunch, switchTab } from '@/frame'
import { tabRoutes } from '@/frame/stack'
import { setTabItem, tabBar, type TabItem } from '@/frame/tabBar'
import { merchantSide, qx, ROLES, somePower } from '@/session/power'

export interface TabBarItem extends TabItem {
  type: string
  midButton?: boolean
}

const HOME = '/pages/home/index_v3/index_v3'
const ROLE_LIST = '/pages/home/roleCarList/roleCarList'
const DATA = '/pages/statisticsData/Statistics/Statistics'
const ME = '/pages/me/indexVer2/indexVer2'

const icons = (name: string, selected = `${name}_active`) => ({
  iconPath: `/static/rabBar/${name}.png`,
  selectedIconPath: `/static/rabBar/${selected}.png`,
})
const ICONS = ['index_v3', 'carlist_v3', 'workbench_v3', 'statistics_v3', 'me_v3'].map((name) => icons(name))
const item = (type: string, text: string, pagePath: string, picture = ICONS[Number(type) - 1]!): TabBarItem => ({
  type,
  text,
  pagePath,
  ...picture,
  visible: true,
})

/** Every tab that a role may have. */
const ITEMS: TabBarItem[] = [
  item('1', '首页', HOME),
  item('2', '车源', ROLE_LIST),
  item('3', '工作台', '/pages/home/workbench/workbench'),
  item('4', '数据', DATA),
  item('5', '我的', ME),
  item('6', '检测', ROLE_LIST, icons('testing_v3')),
  item('7', '过户', ROLE_LIST, icons('transfer_v3')),
  item('8', '工作台', HOME, ICONS[2]),
  { ...item('9', '新增车辆', '', icons('addcar_v3', 'addcar_v3')), midButton: true },
]
const ALL = ['1', '2', '3', '4', '5']

/** Fills the slots that a role leaves free. */
const FILLER: TabBarItem = { ...item('3', '工作台', '/pages/home/pushDemo/pushDemo'), visible: false }

const PLACEHOLDERS = ['', 'Two', 'There', 'Four', 'Five'].map((name, slot) => ({
  ...ITEMS[slot]!,
  pagePath: `/pages/home/tabbarTransit/tabbarTransit${name}`,
}))

/** The fixed bar of mode "0". */
const OLDER: TabBarItem[] = [
  item('1', '首页', '/pages/home/index/index'),
  item('2', '车源', '/pages/carAdmin/carAction/carList/carList'),
  item('4', '统计', DATA),
  item('5', '我的', ME),
  { ...item('5', '我的', '/pages/me/index/index', icons('me', 'meActive')), visible: false },
]

const write = (items: TabBarItem[]) => items.forEach((entry, slot) => setTabItem(slot, entry))

/** The items of these types, in this order. */
export const setTabbar = (types = ALL) =>
  types.flatMap((type) => ITEMS.filter((entry) => entry.type === type).map((entry) => ({ ...entry })))

/** Writes the tabs of these types into the bar, hiding the slots that they leave over. */
export function setOfficialTabbar(types = ALL) {
  const items = setTabbar(types)
  write(items.length < ALL.length ? [...items, FILLER] : items)
}
export const initTabbar = () => write(OLDER)
export const cleaarTabbar = () => write(PLACEHOLDERS)

/** Each role's tabs: in the bar, and in the in-page bar of mode "1". */
const LAYOUTS = [
  { roles: ['admine', ...ROLES.group, ...ROLES.market], types: ALL, inPage: ALL },
  { roles: ROLES.merchant, types: ['8', '2', '4', '5'], inPage: ['8', '2', '9', '4', '5'] },
  { roles: ROLES.agency, types: ['1', '7', '4', '5'], inPage: ['1', '7', '4', '5'] },
  { roles: ['inspector'], types: ['1', '6', '4', '5'], inPage: ['1', '6', '4', '5'] },
] as const

export const useTabbar = defineStore('tabbar', {
  state: () => ({
    /** "2" the bar written for each role, "1" a bar inside the tab pages, "0" the older fixed bar. */
    TABBAR_SHOW: settings.VITE_TAB_BAR ?? '2',
    TABBAR_MIDSHOW: false,
    TABBARLIST: [] as TabBarItem[],
    /** The home page of the role. */
    TABBAR_INDEX_PATH: null as string | null,
    /** The authorisation page of the outside dealer tool is open. */
    isAuth: false,
  }),
  actions: {
    /** Lays out the bar for the signed-in role. */
    setTabbarList() {
      // Left over when the session of a merchant expired.
      tabBar.middle = null
      if (this.TABBAR_SHOW === '0') {
        this.TABBAR_INDEX_PATH = '/pages/home/index/index'
        return initTabbar()
      }
      this.TABBAR_INDEX_PATH = HOME
      const layout = LAYOUTS.find(({ roles }) => somePower(roles))
      if (!layout) return
      const addsCars = merchantSide() && qx('addCar')
      if (this.TABBAR_SHOW === '1') {
        this.TABBARLIST = setTabbar([...layout.inPage])
        this.TABBAR_MIDSHOW = addsCars
        return
      }
      setOfficialTabbar([...layout.types])
      if (addsCars) tabBar.middle = { text: '新增车辆', icon: '/static/rabBar/addcar_v3.png' }
    },
    clearState() {
      this.TABBARLIST = []
      this.TABBAR_MIDSHOW = false
      tabBar.middle = null
      cleaarTabbar()
    },
    /** Leads to the home page of the role; some have no tabs. */
    toHome() {
      const home = this.TABBAR_INDEX_PATH ?? HOME
      return tabRoutes.value.includes(home) ? switchTab(home) : reLaunch(home)
    },
    /** Opens the authorisation page for a request of the dealer tool, unless it is open. */
    reLaunchAuthPage() {
      if (this.isAuth) return
      this.isAuth = true
      void reLaunch('/pages/authPage/authPage')
    },
    setIsAuth() {
      this.isAuth = false
    },
  },
})
