import { type InspectionQuery, screenResultApp } from '@/api/testing'

const ANY: InspectionQuery = {
  vin: '',
  currentPlateNumber: '',
  testAssay: null,
  orderResultTesting: null,
  fullName: null,
}
async function find(query: Partial<InspectionQuery>) {
  const reply = await screenResultApp({ ...ANY, ...query, pageNum: 1, pageSize: 10 })
  return reply?.code === 200 ? (reply.result?.list ?? []) : undefined
}

// Null: there is none. Undefined: that could not be learned.

export async function orderByNumber(orderSn: string) {
  const orders = await find({ stitles: orderSn })
  return orders && (orders.find((order) => order.orderSn === orderSn) ?? null)
}
/** The newest order of a car: what a new one changes. */
export async function newestOrder(vin: string) {
  const orders = await find({ vin: vin.slice(-6) })
  return orders && (orders.find((order) => order.vin === vin) ?? null)
}
