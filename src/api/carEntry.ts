import { get } from '@/common/request'

// Code 200: there is room for another car. The message may carry a notice.
export const carGetParkingLotApi = get<unknown, [merchantId: string]>('/car/getParkingLot')
export const carGetParkingLotApiByAreaId = get<unknown, [marketId: string, merchantId: string, areaId: string]>(
  '/car/getParking',
)
export const getIndicatorsLot = get<unknown, [merchantId: string]>('/car/getIndicatorsLot')
