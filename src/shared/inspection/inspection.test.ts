import { expect, it } from 'vitest'

import { answerWith } from '@/test/answers'

import { certificationResult } from './certification'
import { testingIconFilter } from './testingIcons'

it('numbers a certification, and gives nothing when there is none', async () => {
  const found = { noSeriousAccident: '0', noBurningAccident: '0', noBubbleAccident: '0' }
  const record = { ...found, marketAbbreviation: 'ABC', createDate: '2024-01-05 10:00:00', countTotal: 12 }
  answerWith({ '/mailtruck': { code: 200, result: [record] } })
  expect(await certificationResult('1')).toMatchObject({ testState: true, orderId: 'ABC2024010512' })
  for (const result of [[], null]) {
    answerWith({ '/mailtruck': { code: 200, result } })
    expect(await certificationResult('1')).toBeUndefined()
  }
})

it('chooses the badge by market, level and kind', () => {
  expect(testingIconFilter('5', '671', 'B级认证')).toContain('torvo_testingIcon')
  expect(testingIconFilter('3', '9b8')).toContain('renzheng_icon')
  expect(testingIconFilter('5', '9b8')).toContain('fangxin_icon')
})
