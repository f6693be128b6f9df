import dayjs from 'dayjs'

import type { MonthCard } from '@/api/control'

import { dayAgo, daysAgo, hexId } from '../make'
import { table } from '../tables'
import { marketNameOf } from './markets'
import { merchantsOf } from './merchants'

/** Business vehicles: their passes have the form of monthly cards. */
export const businessPasses = table<MonthCard>('id', () =>
  ['671', 'caf', '09b'].flatMap((marketId) =>
    Array.from({ length: 13 }, (_, index) => ({
      id: hexId('business', marketId, index),
      marketId,
      marketName: marketNameOf(marketId),
      merchantName: index % 3 ? '顺风物流' : null,
      licensePlate: index % 4 === 1 ? `浙AD${61_200 + index}` : `浙A${30 + index}W${50 + index}`,
      masterName: index % 2 ? '蔡伟' : null,
      contactNumber: `1395710${2000 + index * 7}`,
      vehicleType: String(index % 3),
      effectiveStartTime: `${dayAgo(20)} 00:00:00`,
      efectiveEndTime: `${dayAgo(index % 5 === 2 ? 3 : -10 - index)} 23:59:59`,
      createDate: daysAgo(index, 9, index),
      rFid: index % 3 ? `D5A0${7100 + index}` : null,
      remarks: index % 5 ? null : '送配件',
      drivingLicenseUrl: null,
    })),
  ),
)
export const shownPass = (pass: MonthCard): MonthCard => ({
  ...pass,
  status: dayjs(pass.efectiveEndTime).isBefore(dayjs()) ? '过期' : '有效',
})

/** A car that a service provider brings for reconditioning. */
export interface ServiceCar {
  id: string
  marketId: string
  marketName: string
  merchantId: string
  merchantName: string
  /** "0": known by its tag. */
  isLicensePlate: string
  plateNumber: string | null
  rFid: string | null
  imgUrl: string
  passStartTime: string | null
  passEndTime: string | null
  /** "0" in stock, "1" out of it. */
  isState: string
  inOutState: string | null
  inOutTime: string | null
  inOutAreaState: string | null
  inOutAreaTime: string | null
}
export const serviceCars = table<ServiceCar>('id', () =>
  ['671', 'caf'].flatMap((marketId) =>
    Array.from({ length: 25 }, (_, index): ServiceCar => {
      const merchant = merchantsOf(marketId)[index % 3]!
      const tagged = index % 4 === 2
      const seen = index % 5 !== 1
      return {
        id: hexId('service', marketId, index),
        marketId,
        marketName: marketNameOf(marketId),
        merchantId: merchant.merchantId,
        merchantName: merchant.merchantName,
        isLicensePlate: tagged ? '0' : '1',
        plateNumber: tagged ? null : index % 3 ? `浙A${40 + index}Z${20 + index}` : `浙AF${70_100 + index}`,
        rFid: tagged ? `E7B0${4100 + index}` : null,
        imgUrl: `/host/cars/service${index}-1.jpg,/host/cars/service${index}-2.jpg`,
        passStartTime: index % 2 ? `${dayAgo(5)} 00:00:00` : null,
        passEndTime: index % 2 ? `${dayAgo(-30)} 23:59:59` : null,
        isState: index % 3 === 2 ? '1' : '0',
        inOutState: seen ? '0' : null,
        inOutTime: seen ? daysAgo(1, 8, index) : null,
        inOutAreaState: index % 5 === 3 ? '0' : null,
        inOutAreaTime: index % 5 === 3 ? daysAgo(1, 9, index) : null,
      }
    }),
  ),
)
