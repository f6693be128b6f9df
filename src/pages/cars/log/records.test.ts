import { expect, test } from 'vitest'

import { goWindow } from '@/frame'
import { openApp } from '@/test/app'
import { carLog } from '#sandbox/records/carLog'
import { cars } from '#sandbox/records/cars'

const EMPTY = '/pages/home/tabbarTransit/tabbarTransitTwo'
const PLATE = '/pages/carAdmin/carAction/complate/complate'
const LOG = '/pages/carAdmin/carAction/carLogsPage/carLogsPage'

test('the new licence gives a car its plate, unless it is of another car', async () => {
  const app = await openApp('merchan', EMPTY)
  const { id, vin, currentPlateNumber } = cars.rows[0]!
  const read = async (name: string) => {
    await goWindow(PLATE, { id, vin, currentPlateNumber })
    await app.tap('更新车牌')
    await app.photograph('上传行驶证', name)
  }
  await read('空白')
  await app.wait('识别失败')
  await read('LSVAM4187C2188888')
  await app.wait(() => !!app.page.querySelector('.picture'))
  await app.tap('更新车牌')
  await app.wait('车架号不一致')
  expect(app.calls('/car/selfHelpCar')).toHaveLength(0)
  await read(`${vin} 新能源`)
  await app.wait(() => !!app.page.querySelector('.picture'))
  await app.tap('更新车牌')
  await app.wait('车牌更换成功')

  const plate = cars.rows[0]!.currentPlateNumber
  expect(plate).toMatch(/^浙AD\d{5}$/)
  await goWindow(LOG, { carId: id })
  await app.tap('查看车牌')
  expect(app.text()).toContain(`新牌 ${plate} 原牌 ${currentPlateNumber}`)
})

test('the log shows what an entry carries, and nothing for what is empty', async () => {
  const app = await openApp('merchan', EMPTY)
  const [line] = carLog.rows
  const entry = { ...line!, operationBy: '', operationTypeName: '', merchantAbbr: 'A', remark: 'null' }
  carLog.rows.splice(0, Infinity, { ...entry, oldLicensePlate: '浙A1', operationUrl: 'x.jpg', remarksInfo: '备注一' })
  await goWindow(LOG, { carId: line!.carId })
  await app.wait('查看车牌')
  const first = app.page.querySelector('tbody tr')!
  expect([...first.querySelectorAll('button')].map((button) => button.textContent)).toEqual([
    '查看车牌',
    '查看图片',
    '查看备注',
  ])
  expect(first.querySelector('td')!.textContent).toBe('-')
  await app.tap('查看图片')
  expect(app.text()).toContain('备注一')

  await goWindow(LOG)
  await app.wait('暂无数据')
  expect(app.calls('/dailyLog/dailyLogMany')).toHaveLength(1)
})
