import { expect, test } from 'vitest'

import { openApp } from '@/test/app'

test('the suggested price belongs to the car that is asked about', async () => {
  const app = await openApp('market', '/pages/common/catalogue/catalogue?part=卡片与图表')
  // The whole catalogue loads first.
  await app.wait('参考价', 50_000)
  await app.tap('参考价')
  await app.wait('二手车参考价')
  expect(app.calls('/jzg/jzgValuationCard')[0]?.body).toMatchObject({ mile: 4.2, regDate: '2021-06', modelId: 1 })
})
