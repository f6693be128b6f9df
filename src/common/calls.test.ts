import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'

import { timerScaInfo } from '@/common/dates'
import { goBack, goWindow, toast } from '@/frame'
import { notice } from '@/frame/layers'
import { startAliAuth } from '@/pages/preTransfer/faceCheck'
import { panel, resetPanel } from '@/phone/panel'
import { showPdf } from '@/phone/pdfViewer'
import { storage } from '@/phone/storage'
import { showImg } from '@/pictures/pictures'
import { carGetParkingLot, carGetParkingLotByAreaId, getIndicatorsLots } from '@/shared/car/form/mayEnter'
import { certificationResult } from '@/shared/inspection/certification'
import { testingIconFilter } from '@/shared/inspection/testingIcons'
import { backAuthFun, naviDafengCheApp } from '@/shared/outsideApps/outsideApps'
import { openReportByUrl } from '@/shared/report/reports'
import { updateUserInfo } from '@/shared/signIn/refresh'
import { useUserinfo } from '@/store'

import { retTime } from './dates'

vi.mock('@/frame', async (original) => ({ ...(await original<object>()), goWindow: vi.fn(), goBack: vi.fn() }))
vi.mock('@/phone/pdfViewer', () => ({ showPdf: vi.fn() }))
vi.mock('@/pictures/pictures', async (original) => ({ ...(await original<object>()), showImg: vi.fn() }))

/** Answers by the end of the path; an unlisted path has none. */
let answers: Record<string, object>
const asked: string[] = []
const server = vi.fn<typeof fetch>(async (address) => {
  const path = String(address).replace('/lanyu', '')
  asked.push(path)
  const key = Object.keys(answers).find((name) => path.startsWith(name))
  return key ? new Response(JSON.stringify(answers[key])) : new Response('', { status: 500 })
})

beforeEach(() => {
  setActivePinia(createPinia())
  resetPanel()
  localStorage.clear()
  vi.stubGlobal('fetch', server)
  vi.stubGlobal('open', vi.fn())
  vi.clearAllMocks()
  answers = {}
  asked.length = 0
  toast('')
})

it('checks for room before a car is entered', async () => {
  answers = { '/car/getParkingLot/m1': { code: 200, message: '还剩1个车位' } }
  expect([await carGetParkingLot('m1'), notice.text]).toEqual([true, '还剩1个车位'])
  answers = { '/car': { code: 500, message: '指标不足' } }
  expect([await carGetParkingLot('m1'), notice.text]).toEqual([false, '当前车位数已满，不能进行录车操作'])
  expect([await getIndicatorsLots('m1'), notice.text]).toEqual([false, '指标不足'])
  answers = {}
  expect(await getIndicatorsLots('m1')).toBeUndefined()
  asked.length = 0
  expect([await carGetParkingLotByAreaId('1a1', 'm1', ''), asked.length]).toEqual([undefined, 0])
})

it('numbers a certification, and gives nothing when there is none', async () => {
  const found = { noSeriousAccident: '0', noBurningAccident: '0', noBubbleAccident: '0' }
  const record = { ...found, marketAbbreviation: 'ABC', createDate: '2024-01-05 10:00:00', countTotal: 12 }
  answers = { '/mailtruck': { code: 200, result: [record] } }
  expect(await certificationResult('1')).toMatchObject({ testState: true, orderId: 'ABC2024010512' })
  for (const result of [[], null]) {
    answers = { '/mailtruck': { code: 200, result } }
    expect(await certificationResult('1')).toBeUndefined()
  }
})

it('knows whether half an hour has passed', () => {
  vi.useFakeTimers()
  const then = retTime()
  vi.advanceTimersByTime(1_799_000)
  expect(timerScaInfo(then, 1800)).toBe(true)
  vi.advanceTimersByTime(1000)
  expect(timerScaInfo(then, 1800)).toBe(false)
  vi.useRealTimers()
})

it('chooses the badge by market, level and kind', () => {
  expect(testingIconFilter('5', '671', 'B级认证')).toContain('torvo_testingIcon')
  expect(testingIconFilter('3', '9b8')).toContain('renzheng_icon')
  expect(testingIconFilter('5', '9b8')).toContain('fangxin_icon')
})

it('leaves the verdict of a face check to the server', async () => {
  const start = { code: 200, result: { certifyId: 'c' } }
  panel.faceCode = 2002
  answers = { '/verify/faceVerifyMany': { code: 500, message: '未通过' }, '/verify/faceVerify': start }
  await startAliAuth('7', '张三', '110')
  expect([notice.text, vi.mocked(goBack).mock.calls.length]).toEqual(['未通过', 0])
  answers = { '/verify/faceVerifyMany': { code: 200 }, '/verify/faceVerify': start }
  await startAliAuth('7', '张三', '110')
  expect([notice.text, vi.mocked(goBack).mock.calls.length]).toEqual(['认证成功', 1])
})

const REPORT = '/pages/loosInsurance/reportExample/reportExample'
const WEB = '/pages/webviewPage/webviewPage'
it.each([
  ['https://a.example/r.PDF?key=1', {}, 'pdf'],
  ['https://a.example/r.HEIC', {}, 'picture'],
  ['https://a.example/r.pdf', { kind: '0' }, WEB],
  ['https://a.example/r', {}, WEB],
  ['https://report.example.com/r', { insurance: true }, REPORT],
  ['https://a.example/r', { insurance: true }, 'pdf'],
])(
  'opens %s %o with %s',
  async (url, { kind = null, insurance = false }: { kind?: string | null; insurance?: boolean }, by) => {
    answers = {
      '/insurance/getPdfReport': { code: 200, result: 'https://a.example/r.pdf' },
      'https://a.example/r.PDF': {},
      'https://a.example/r.pdf': {},
    }
    await openReportByUrl(url, '1', insurance, false, kind)
    expect(vi.mocked(goWindow).mock.calls.map(([route]) => route)).toEqual(by.startsWith('/') ? [by] : [])
    expect([vi.mocked(showPdf).mock.calls.length, vi.mocked(showImg).mock.calls.length]).toEqual([
      Number(by === 'pdf'),
      Number(by === 'picture'),
    ])
    expect(asked.some((path) => path.includes('key='))).toBe(false)
  },
)

it('answers the dealer tool and nobody else', async () => {
  const reply = { code: '200', message: 'ok', data: null } as const
  await backAuthFun(reply, { package: 'com.stranger', extra: 'x' })
  expect(panel.asked).toEqual([])
  await backAuthFun(reply, { package: 'com.example.dealertool', extra: 'x' })
  expect(panel.asked).toMatchObject([
    {
      details: {
        activity: 'com.example.dealertool.lanyu.AuthCallbackActivity',
        extras: { data: JSON.stringify({ ...reply, extra: 'x' }) },
      },
    },
  ])
  panel.os = 'ios'
  await backAuthFun(reply, { cbScheme: 'stranger' })
  expect(panel.asked).toHaveLength(1)
  panel.appsInstalled = false
  await naviDafengCheApp('mars://x')
  expect(panel.asked[1]).toMatchObject({ service: 'browser', details: expect.stringContaining('download') })
})

it('refreshes what the store lacks of the user', async () => {
  await updateUserInfo()
  expect(asked).toEqual([])
  storage.set('token', 't')
  storage.set('qx', 'merchan')
  answers = {
    '/sys/user/getUserByToken': { code: 200, result: { userId: 'u', merchantId: 'm1' } },
    '/business': { code: 200, result: 2 },
    '/sys/user/getMemberUserByMerchantId/m1': { code: 200, result: [] },
  }
  await updateUserInfo()
  expect(useUserinfo().$state).toEqual({ userinfo: { userId: 'u', merchantId: 'm1' }, businessInfo: { role: 2 } })
  answers = {
    '/sys/user/getMemberUserByMerchantId/m1': { code: 200, result: [{ isMarketMember: '0', isMerchantMember: '1' }] },
  }
  asked.length = 0
  await updateUserInfo()
  expect(asked).toHaveLength(1)
  expect(useUserinfo().userinfo).toMatchObject({ userId: 'u', isMarketMember: '0', isMerchantMember: '1' })
})
