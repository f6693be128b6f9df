import { daysAgo, newId, now } from '../make'
import { table } from '../tables'
import { cars } from './cars'
import type { User } from './users'

/** What was done to a car, and by whom. */
export interface LogLine {
  id: string
  carId: string
  operationBy: string
  operationTypeName: string
  operationDate: string
  operationLastDate: string
  remark: string | null
  remarksInfo: string | null
  merchantAbbr: string | null
  merchantName: string | null
  newLicensePlate: string | null
  oldLicensePlate: string | null
  rFid: string | null
  operationUrl: string | null
}

const NOTHING = {
  remark: null,
  remarksInfo: null,
  merchantAbbr: null,
  merchantName: null,
  newLicensePlate: null,
  oldLicensePlate: null,
  rFid: null,
  operationUrl: null,
}

/** The first car that has stood on shelf for long has seen everything. */
export const carLog = table<LogLine>('id', () => {
  const car = cars.rows.find(({ state, createdAt }) => state === '1' && createdAt < daysAgo(30))!
  const lines: Partial<LogLine>[] = [
    { operationTypeName: '编辑车辆' },
    { operationTypeName: '车辆移库', merchantAbbr: car.merchantName, merchantName: '鸿运汽车' },
    { operationTypeName: '自助换牌', newLicensePlate: car.currentPlateNumber, oldLicensePlate: '浙A6T58K' },
    { operationTypeName: '冻结车辆', remark: '市场核查手续' },
    { operationTypeName: '车辆绑定', rFid: 'A1B2C3D4' },
    { operationTypeName: '拍照取证', operationUrl: car.sharePath, remarksInfo: '车辆停放A区12号' },
    { operationTypeName: '', operationBy: '' },
    { operationTypeName: '录车', operationDate: car.createdAt },
  ]
  return lines.map((line, index) => ({
    id: newId(),
    carId: car.id,
    operationBy: ['王建国', '李娜', '何婷婷'][index % 3]!,
    operationTypeName: '',
    operationDate: daysAgo(index, 17 - index, 12),
    operationLastDate: '',
    ...NOTHING,
    ...line,
  }))
})

export const logged = (user: User, carId: string, operationTypeName: string, more: Partial<LogLine> = {}) =>
  carLog.add({
    id: newId(),
    carId,
    operationBy: user.realName,
    operationTypeName,
    operationDate: now(),
    operationLastDate: '',
    ...NOTHING,
    ...more,
  })
