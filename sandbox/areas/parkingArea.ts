import { contractAreas } from '../records/merchants'
import { listed, serve } from '../serve'

serve('/parkingArea', {
  // Merchants send each other cars.
  'POST getAreaByMerchantId': listed(contractAreas, { same: ['marketId', 'merchantId'], seen: () => true }),
  'POST selectMarketOrMerchantArea': listed(contractAreas, { same: ['marketId', 'merchantId'] }),
})
