import { post } from '@/server/request'

type Text = string | null | undefined

const order = post<object>('/zhonggujian/createOrder')
export const zhonggujianOrder = (asked: {
  carId: string
  carNumber: Text
  currentPlateNumber: Text
  marketId: Text
  merchantId: Text
  testingCode: string
  testingCompany: 'A'
}) => order({ ...asked, testSource: '0' })
