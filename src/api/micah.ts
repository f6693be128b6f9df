import { post } from '@/server/request'

type Text = string | null | undefined

const order = post<object>('/micah/createOrder')
export const wangaoOrder = (asked: {
  carId: string
  marketId: Text
  merchantId: Text
  brandName: Text
  seriesName: Text
  styleName: Text
  vin: string
  onlinePriceCents: string | number | null | undefined
  testingCode: string
  testingCompany: '8'
  currentPlateNumber: Text
}) => order({ ...asked, testSource: '0' })
