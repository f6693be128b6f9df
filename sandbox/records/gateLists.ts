import type { BlackCar, WhiteCar } from '@/api/gateManage'

import { daysAgo, hexId } from '../make'
import { table } from '../tables'
import { marketNameOf } from './markets'
import { merchantsOf } from './merchants'

export type { BlackCar }
export type WhiteEntry = WhiteCar & { id: string; createDate: string }

export const whiteCars = table<WhiteEntry>('id', () =>
  ['671', 'caf'].flatMap((marketId) =>
    Array.from({ length: 14 }, (_, index) => {
      const merchant = index % 4 === 3 ? undefined : merchantsOf(marketId)[index % 3]
      return {
        id: hexId('white', marketId, index),
        plateNumber: index % 5 === 1 ? `浙AD${10_234 + index * 37}` : `浙A${10 + index}F${20 + index}`,
        vehicleOwnerName: ['王建国', '沈丽', '赵志刚', '欧阳文彬'][index % 4]!,
        tel: `1390571${1000 + index * 13}`,
        marketId,
        marketName: marketNameOf(marketId),
        merchantId: merchant?.merchantId ?? null,
        merchantName: merchant?.merchantName ?? null,
        remarks: index % 3 ? null : '市场班车',
        realPath: index % 2 ? '' : `/host/cars/white-${index}.jpg`,
        createDate: daysAgo(index * 5, 9, index),
      }
    }),
  ),
)

export const blackCars = table<BlackCar>('id', () =>
  ['671', 'caf'].flatMap((marketId) =>
    Array.from({ length: 13 }, (_, index) => {
      const isTagged = index % 4 === 2
      return {
        id: hexId('black', marketId, index),
        marketId,
        marketName: marketNameOf(marketId),
        vehicleType: index % 2 || isTagged ? '1' : '0',
        isLicensePlate: isTagged ? '0' : '1',
        plateNumber: isTagged ? '' : index % 5 === 3 ? `浙AF${20_318 + index}` : `浙C${30 + index}H${40 + index}`,
        rFid: isTagged ? `B7D2${4100 + index}` : '',
        vin: index % 3 ? null : `LFV3A23C8K3${100_000 + index}`,
        remarks: index % 2 ? null : '多次冲闸，欠停车费',
        isValid: index % 3 === 1 ? '0' : '1',
        createBy: '周建明',
        createDate: daysAgo(index * 3, 8, 10 + index),
      }
    }),
  ),
)

/** An entry in force stops it, whatever else lets it in. */
export const isBarred = (marketId: string, plate?: string | null, tag?: string | null) =>
  blackCars.rows.some(
    (entry) =>
      entry.marketId === marketId &&
      entry.isValid === '1' &&
      ((!!plate && entry.plateNumber === plate) || (!!tag && !!entry.rFid && tag.endsWith(entry.rFid))),
  )
