import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, test, vi } from 'vitest'

import { goWindow } from '@/frame'
import { panel } from '@/phone/panel'
import { showPdf } from '@/phone/pdfViewer'
import { showImg } from '@/pictures/pictures'
import { answerWith } from '@/test/answers'

import ReportCard from './ReportCard.vue'
import { openReportByUrl } from './reports'

vi.mock('@/frame', async (original) => ({ ...(await original<object>()), goWindow: vi.fn() }))
vi.mock('@/phone/pdfViewer', () => ({ showPdf: vi.fn() }))
vi.mock('@/pictures/pictures', async (original) => ({ ...(await original<object>()), showImg: vi.fn() }))

beforeEach(() => void vi.clearAllMocks())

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
    const asked = answerWith({
      '/insurance/getPdfReport': { code: 200, result: 'https://a.example/r.pdf' },
      'https://a.example/r.PDF': {},
      'https://a.example/r.pdf': {},
    })
    await openReportByUrl(url, '1', insurance, false, kind)
    expect(vi.mocked(goWindow).mock.calls.map(([route]) => route)).toEqual(by.startsWith('/') ? [by] : [])
    expect([vi.mocked(showPdf).mock.calls.length, vi.mocked(showImg).mock.calls.length]).toEqual([
      Number(by === 'pdf'),
      Number(by === 'picture'),
    ])
    expect(asked.some((path) => path.includes('key='))).toBe(false)
  },
)

test('a report card follows its record, and knows web addresses only', async () => {
  const card = mount(ReportCard, { props: { title: '检测报告', address: 'https://report.example.com/1' } })
  const code = await vi.waitFor(() => card.get<HTMLImageElement>('.code img').element.src)
  await card.setProps({ address: 'https://report.example.com/2' })
  await vi.waitFor(() => expect(card.get<HTMLImageElement>('.code img').element.src).not.toBe(code))
  await card.setProps({ address: 'javascript:alert(1)' })
  expect(card.find('.code').exists()).toBe(false)
  await card.get('.detail').trigger('click')
  await vi.waitFor(() =>
    expect(panel.asked.at(-1)).toEqual({ service: 'browser', details: 'https://search.example.com' }),
  )
})
