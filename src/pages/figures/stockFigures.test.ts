import dayjs from 'dayjs'
import { expect, test } from 'vitest'

import { goBack } from '@/frame'
import { openApp } from '@/test/app'

test('the month is chosen, the day is always today', async () => {
  const app = await openApp('merchan', '/pages/statistics/statistics')
  const asked = (path: string) => app.calls(`/appDataStatistics/${path}`).map(({ body }) => body.dateStr)
  const today = dayjs().format('YYYY-MM-DD')
  expect(asked('getAppCarDataByMonth')).toEqual([`'${today.slice(0, 7)}'`])
  await app.tap('已上架')
  expect(app.query).toEqual({ isCurrentDate: '0', state: '1' })
  await goBack()
  await app.quiet()
  expect(asked('getAppCarDataByMonth')).toHaveLength(1)
  expect(asked('getAppCarDataByDay')).toEqual([`'${today}'`, `'${today}'`])
})
