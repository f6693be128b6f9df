import { expect, test } from 'vitest'

import { goBack } from '@/frame'
import { openApp } from '@/test/app'

test.each([
  ['/pages/waitRenewInsuranceListPage', '/car/renewalByMany', '1'],
  ['/pages/waitYearCheckListPage', '/car/yearlyInspectionByMany', '2'],
])('%s leads to a car, which is new no more, and is searched by plate', async (folder, path, renewalInspectionType) => {
  const app = await openApp('market', `${folder}/${folder.split('/').pop()}`)
  const count = () => app.page.querySelectorAll('.new').length
  await app.tap('上划加载')
  const before = count()
  app.page.querySelector<HTMLElement>('.new')!.closest('article')!.click()
  await app.wait(() => app.calls('/car/selectById').length > 0)
  expect(app.calls('/car/selectById')[0]!.body).toMatchObject({ renewalInspectionType })
  await goBack()
  await app.wait(() => count() < before)
  await app.tap('请输入车牌号')
  expect(app.route).toBe(`${folder}/seachGatePage`)
  // The two pages on show were read again as they had come.
  expect(app.calls(path).map(({ body }) => [body.pageNum, body.pageSize])).toEqual(
    [1, 2, 1, 2].map((page) => [page, 10]),
  )
})
