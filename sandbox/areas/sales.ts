import { salesOrders, salesTypes } from '../records/gifts'
import { one, paged, seesPassers, serve } from '../serve'

serve('/sales', {
  'POST typeConfigByMany': ({ body }) => salesTypes(body.marketId),
  'POST salesOrderByMany': paged(salesOrders, {
    seen: seesPassers,
    same: ['marketId', { introducer: 'merchantId' }, 'salesTypeId'],
    ending: ['vin'],
    containing: ['licensePlate'],
    span: { createDate: ['startTime', 'endTime'] },
  }),
  'GET salesOrderById/:id': one(salesOrders),
})
