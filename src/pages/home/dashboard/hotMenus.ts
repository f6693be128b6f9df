import { menuById } from '@/shared/menu/menuTable'

/** Entries that the home page recommends, each shown to those who may open it. */
export const HOTMENU = { title: '热门服务', list: ['19', '20', '18', '52', '32', '33', '54', '81'].map(menuById) }

/** What the market does for its merchants. */
export const MENUS_MARKET_SERVICE = {
  title: '市场服务',
  list: ['14', '17', '30', '20', '67', '54', '40', '71'].map(menuById),
}
