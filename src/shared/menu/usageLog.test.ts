import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'

import { splitRoute } from '@/frame/query'
import { allPages } from '@/frame/routes'
import { afterNavigation, type Page, stack } from '@/frame/stack'
import { storage } from '@/phone/storage'

import { getGlobalRouteLabels, initRouterInterceptor } from './navigationLog'
import { buriedPointsCommon, setDailyLogMenu, setDailyLogNew } from './usageLog'

vi.mock('@/frame/stack', async (original) => ({ ...(await original<object>()), afterNavigation: vi.fn() }))

vi.mock('./menuTable', () => {
  const list = [
    { lable: '车辆管理', path: '/pages/carAdmin/carFivePge/guanli/guanli?type=zaiku' },
    { lable: '资源车', path: [{ type: 'role', typeValue: 'market', path: '/pages/goodCar/carList/carList' }] },
  ]
  return { BENCHLIST: [{ list: [] }, { list }] }
})

const server = vi.fn<typeof fetch>(async () => new Response('{"code":200}'))
const logged = () =>
  server.mock.calls
    .filter(([address]) => String(address).includes('upWechatLog'))
    .map(([, init]) => JSON.parse(init!.body as string) as Record<string, unknown>)

function signIn(role: string, marketId?: string) {
  storage.set('qx', role)
  storage.set('userId', 'u1')
  if (marketId) storage.set('marketId', marketId)
}

beforeEach(() => {
  setActivePinia(createPinia())
  vi.stubGlobal('fetch', server)
  server.mockClear()
  localStorage.clear()
})

it('logs the way to a page after each navigation', async () => {
  signIn('market', '1a1')
  await allPages()
  initRouterInterceptor()
  const [finished] = vi.mocked(afterNavigation).mock.calls[0]!
  vi.useFakeTimers()
  const way = async (kind: 'open' | 'back', ...routes: string[]) => {
    server.mockClear()
    stack.splice(0, stack.length, ...routes.map((route) => splitRoute(route) as Page))
    finished(kind)
    await vi.advanceTimersByTimeAsync(300)
    return [getGlobalRouteLabels(), logged().length]
  }
  const home = '/pages/home/index_v3/index_v3'
  const cars = '/pages/home/roleCarList/roleCarList'
  const carList = '/pages/carAdmin/carFivePge/guanli/guanli'
  const staff = '/pages/staff/createStaff/createStaff'
  expect(await way('open', home, `${carList}?type=daichuku`)).toEqual(['待出库', 1])
  expect(logged()[0]).toMatchObject({ operationName: '待出库', operationTitle: '待出库', marketId: '1a1' })
  expect(await way('back', home)).toEqual(['待出库', 0])
  expect(await way('open', cars, '/pages/goodCar/carList/carList')).toEqual(['车源-资源车', 1])
  expect(await way('open', cars, staff)).toEqual(['车源-新增员工', 1])
  expect(await way('open', home, `${staff}?id=7`)).toEqual(['编辑员工', 1])
  expect(await way('open', cars, '/pages/home/tabbarTransit/tabbarTransitTwo')).toEqual(['车源', 0])
  expect(await way('open', cars)).toEqual(['车源', 0])
  expect(await way('open', '/pages/home/login/login', carList)).toEqual(['', 0])
  vi.useRealTimers()
})

it.each([
  ['inspector', undefined, ['检测', '检测'], { operationRole: '3', roleType: null, marketId: null }],
  ['merchan', '1a1', ['车源', ''], { operationTitle: '车源', operationRole: '2', roleType: '1', marketId: '1a1' }],
  ['group', undefined, ['数据', '数据'], { marketId: expect.any(String) }],
  ['group', undefined, ['数据', '数据-库存'], { marketId: null }],
  ['group', undefined, ['数据', '数据', 5], { marketId: null, accessSeconds: 5 }],
  ['agency', '1a1', ['启动页', '', null, true], undefined],
] as const)('logs a menu for %s in market %s', (role, market, use, expected) => {
  signIn(role, market)
  setDailyLogMenu(...(use as unknown as Parameters<typeof setDailyLogMenu>))
  expect(logged()).toEqual(expected ? [expect.objectContaining(expected)] : [])
})

it('logs operations and shares by role', () => {
  signIn('marketstaff', '1a1')
  setDailyLogNew({ name: '批售广场', type: '0' })
  buriedPointsCommon({ name: '获客名片', title: 't', type: '3', page: { pagePath: 'p' }, shareId: 's', seconds: 9 })
  signIn('admine')
  setDailyLogNew({ name: '批售广场', type: '0' })
  buriedPointsCommon({ name: 'x', title: 't', type: '0', page: {}, seconds: '9' })
  expect(logged()).toEqual([
    expect.objectContaining({ wholesaleWeb: '1' }),
    expect.objectContaining({
      id: 's',
      operationRole: '1',
      wechatType: '1',
      roleType: '0',
      operationSource: '4',
      accessSeconds: null,
      operationUrl: '{"pagePath":"p"}',
    }),
    expect.objectContaining({ operationRole: '3', wechatType: null, operationSource: '3', accessSeconds: 9 }),
  ])
})
