import { expect, it, vi } from 'vitest'

import { goBack } from '@/frame'
import { notice } from '@/frame/layers'
import { panel } from '@/phone/panel'
import { answerWith } from '@/test/answers'

import { startAliAuth } from './faceCheck'

vi.mock('@/frame', async (original) => ({ ...(await original<object>()), goBack: vi.fn() }))

it('leaves the verdict of a face check to the server', async () => {
  const begun = { '/verify/faceVerify': { code: 200, result: { certifyId: 'c' } }, '/sandbox-panel/face': {} }
  panel.faceCode = 2002
  answerWith({ '/verify/faceVerifyMany': { code: 500, message: '未通过' }, ...begun })
  await startAliAuth('7', '张三', '110')
  expect([notice.text, vi.mocked(goBack).mock.calls.length]).toEqual(['未通过', 0])
  answerWith({ '/verify/faceVerifyMany': { code: 200 }, ...begun })
  await startAliAuth('7', '张三', '110')
  expect([notice.text, vi.mocked(goBack).mock.calls.length]).toEqual(['认证成功', 1])
})
