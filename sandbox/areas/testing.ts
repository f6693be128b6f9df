import { inspectionGoods, type InspectionOrder, inspectionOrders, INSPECTORS, KINDS } from '../records/orders'
import { type Ask, type Narrow, narrowed, one, page, paged, serve } from '../serve'

const filters: Narrow<InspectionOrder> = {
  same: [
    'marketId',
    { relationId: 'merchantId' },
    'testAssay',
    'orderResultTesting',
    'fullName',
    'auditStatus',
    { orderPushType: 'isUploadTestReport' },
  ],
  ending: ['vin'],
  containing: ['currentPlateNumber'],
  span: { createDate: ['startTime', 'endTime'] },
  also: ({ goodsName, orderSn }, { body }) =>
    !body.stitles || [goodsName, orderSn].some((text) => text?.includes(body.stitles)),
}
const order = () => (a: InspectionOrder, b: InspectionOrder) => b.createDate.localeCompare(a.createDate)

serve('/testing', {
  'POST selectByMany': paged(inspectionOrders, { ...filters, order }),
  'GET selectTestInfoById/:id': one(inspectionOrders),
})

serve('/mailtruck', {
  'POST screenResultAppStatistics': (ask: Ask) => {
    const orders = narrowed(inspectionOrders, filters, ask)
    const count = (state: string) => orders.filter(({ orderResultTesting }) => orderResultTesting === state).length
    return { conductTotal: count('0'), stayTotal: count('1'), verifyTotal: count('7') }
  },
  'POST screenApp': () => KINDS,
})
serve('/member', {
  'POST shopByMany': ({ body }) =>
    page(
      inspectionGoods.filter(({ testingCompany }) => !body.testingCompany || testingCompany === body.testingCompany),
      body,
    ),
})
serve('/app/testingProcess', { 'POST fullNameApp': () => INSPECTORS.map((fullName) => ({ fullName })) })
