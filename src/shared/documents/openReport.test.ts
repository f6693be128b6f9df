import { beforeEach, expect, it, vi } from 'vitest'

import { goWindow } from '@/frame'
import { showPdf } from '@/phone/pdfViewer'
import { showImg } from '@/pictures/pictures'
import { answerWith } from '@/test/answers'

import { openReportByUrl } from './openReport'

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
