import { computed, reactive, watch } from 'vue'

import { tabRoutes } from './stack'

export interface TabItem {
  pagePath: string
  text: string
  iconPath: string
  selectedIconPath: string
  visible: boolean
}

/** The native tab bar of the phone kits: five slots that are written at run time, and a raised middle button. */
export const tabBar = reactive({
  shown: false,
  slots: [] as TabItem[],
  middle: null as { text: string; icon: string } | null,
  onMiddle: () => {},
})

export const setTabItem = (index: number, item: TabItem) => void (tabBar.slots[index] = { ...item })
export const showTabBar = () => void (tabBar.shown = true)
export const hideTabBar = () => void (tabBar.shown = false)

const routes = computed(() => tabBar.slots.filter((slot) => slot.visible).map((slot) => slot.pagePath))
watch(routes, (now) => (tabRoutes.value = now), { flush: 'sync' })
