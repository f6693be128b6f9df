import { post } from '@/server/request'

type Text = string | null | undefined

const order = post<object>('/jianchejia/createOrder')
export const createOrder = (asked: {
  carId: string
  vin: string
  marketId: Text
  merchantId: Text
  merchantName: Text
  merchantPhone: Text
  styleId: Text
  testingCode: string
  testingCompany: '6'
}) => order({ ...asked, testSource: '0' })
