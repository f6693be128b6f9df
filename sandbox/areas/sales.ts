import { salesOrders, salesTypes } from '../records/gifts'
import { one, paged, serve } from '../serve'

serve('/sales', {
  'POST typeConfigByMany': ({ body }) => salesTypes(body.marketId),
  'POST salesOrderByMany': paged(salesOrders, {
    same: ['marketId', { introducer: 'merchantId' }, 'salesTypeId'],
    ending: ['vin'],
    containing: ['licensePlate'],
    span: { createDate: ['startTime', 'endTime'] },
  }),
  'GET salesOrderById/:id': one(salesOrders),
})
