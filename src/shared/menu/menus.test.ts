import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'

import { config, type RoleCode } from '@/config'
import { storage } from '@/phone/storage'
import type { Profile } from '@/store/meinfo'
import { useSellsystem } from '@/store/sellsystem'
import type { MarketService } from '@/store/service'
import { useUserinfo } from '@/store/userinfo'
import { buttonKeys, entryKeys } from '#sandbox/records/permissions'

import { BENCHLIST, getMenusByQx, getSellSystemMenus, isShowByMenu, menuById } from './menus'

const entries = BENCHLIST.flatMap(({ list }) => list)
const every = (name: string) => {
  const keys = entries.flatMap(({ sign }) => sign).concat('temporaryCar', 'customerAdmine:buy')
  storage.set(name, Object.fromEntries(keys.map((key) => [key, true])))
}
function signIn(role: RoleCode) {
  storage.set('qx', role)
  every('entryPermission')
  every('levels')
}
const shows = (id: string, service?: MarketService, me?: Profile) => isShowByMenu(menuById(id), service, me)
const shown = (ids: string[], service?: MarketService, me?: Profile) => ids.filter((id) => shows(id, service, me))

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

it('names every entry once, with rights and routes that exist', async () => {
  expect(new Set(entries.map(({ id }) => id)).size).toBe(entries.length)
  const unknown = entries.filter(({ authorityType, sign }) => {
    const keys =
      authorityType === 'btnQx' ? buttonKeys : Array.isArray(sign) ? [...entryKeys, ...buttonKeys] : entryKeys
    return [sign].flat().some((key) => !keys.includes(key))
  })
  expect(unknown).toEqual([])
  const { allPages } = await import('@/frame/routes')
  const routes = Object.keys(await allPages())
  const paths = entries.flatMap(({ path }) => (typeof path === 'string' ? path : path.map((choice) => choice.path)))
  expect(paths.filter((path) => path.startsWith('/') && !routes.includes(path.split('?')[0]!))).toEqual([])
})

it('asks for rights, and for the services of the market', () => {
  signIn('merchan')
  expect([shows('43'), shows('43', {}), shows('43', { isCustomerManagement: '1' })]).toEqual([true, false, true])
  expect([shows('97', {}), shows('97', { merchantSelfMoveOpen: '1' })]).toEqual([false, true])
  signIn('merchanstaff')
  expect([shows('97', {}), shows('9')]).toEqual([true, true])
  storage.set('entryPermission', {})
  expect([shows('97', {}), shows('9'), shows('2')]).toEqual([false, false, false])
  expect(isShowByMenu({ ...menuById('71'), disabled: true })).toBe(false)
})

it('opens the dealer tool by role and shop', () => {
  const shop = { fengcheShopCode: 's' }
  signIn('merchan')
  expect([
    shown(['71', '72'], {}, {}),
    shown(['71', '72'], {}, shop),
    shown(['71', '72'], {}, { ...shop, fengcheMarketing: '1' }),
  ]).toEqual([[], ['71'], ['71', '72']])
  signIn('market')
  expect(shown(['71', '72'])).toEqual(['71'])
  storage.set('entryPermission', {})
  expect(shows('71')).toBe(false)
  storage.set('qx', 'groupstaff')
  expect(shows('71')).toBe(true)
})

it('follows the switches of wholesale, members, financing and statistics', () => {
  const user = useUserinfo()
  signIn('market')
  expect([shows('19', {}), shows('19', { isWholesaleSale: '1' }), shows('67', { isFinancialSystem: '0' })]).toEqual([
    false,
    true,
    false,
  ])
  expect([shows('55', { isMarketMember: '0', isAgencyMember: '0' }), shows('55', { isMarketMember: '0' })]).toEqual([
    true,
    false,
  ])
  expect(shows('65')).toBe(true)
  user.setUserInfo({ roleName: '金融公司' })
  expect(shows('65')).toBe(false)
  signIn('groupstaff')
  expect(shown(['19', '30', '51', '55', '67', '77'], {})).toEqual(['19', '30', '51', '55', '67', '77'])
  signIn('merchan')
  const asMerchant = { isWholesaleSaleMerchant: '1', wholesaleDealerMerchant: '有效' }
  expect([
    shows('34', { isWholesaleSaleUser: '1' }, asMerchant),
    shows('34', { isWholesaleSaleUser: '0' }, asMerchant),
  ]).toEqual([true, false])
  user.setUserInfo({ isMarketMember: '0', isMerchantMember: '0', isMarketAutohome: '1', isMerchantAutohome: '1' })
  expect(shown(['51', '55', '65', '77'], {})).toEqual(['51', '55'])
})

it('offers the shop to those who have one', () => {
  const ids = ['18', '37', '38', '39', '40', '102', '103']
  signIn('merchan')
  expect(shown(ids)).toEqual(ids)
  signIn('agency')
  expect(shown(ids)).toEqual(['18'])
})

it('opens the dealer platform by the way of settling', () => {
  const ids = ['83', '84', '85', '91', '93']
  signIn('merchan')
  const market = { isSellSystem: '1', bankClearType: '0' }
  expect(shown(ids, market)).toEqual(['83', '84'])
  useSellsystem().joinCompanyInfo = { ...useSellsystem().joinCompanyInfo, auditStatus: '1', elecAccountStatus: '1' }
  expect(shown(ids, market)).toEqual(['83', '84', '85', '91'])
  expect(shown(ids, { ...market, bankClearType: '1' })).toEqual(['85', '91', '93'])
  expect(getSellSystemMenus(market).map(({ id }) => id)).toEqual(['83', '84', '85', '86', '87', '90', '91', '-1'])
  config.isSellSystemRelease = false
  expect(shown(ids, market)).toEqual([])
  config.isSellSystemRelease = true
})

it('fills the home page with what the user opens', () => {
  signIn('admine')
  const clicked = (...ids: string[]) =>
    getMenusByQx(
      ids.map((id) => ({ id, memuNumber: 3 })),
      {},
    ).map(({ id }) => id)
  expect(clicked()).toEqual(['-1'])
  expect(clicked('46', '30', 'gone', '', '2')).toEqual(['30', '2', '1', '3', '6', '7', '8', '4', '5', '-1'])
  const twelve = ['2', '3', '4', '5', '6', '7', '8', '9', '10', '11', '12', '13']
  expect(clicked(...twelve)).toEqual([...twelve, '-1'])
})
