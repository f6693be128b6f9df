import { carsOn } from '../records/cars'
import { type ContractArea, contractAreas } from '../records/merchants'
import { listed, serve } from '../serve'

const show = (area: ContractArea) => ({ ...area, carNumber: carsOn(area) })

serve('/parkingArea', {
  // Merchants send each other cars.
  'POST getAreaByMerchantId': listed(contractAreas, { same: ['marketId', 'merchantId'], seen: () => true, show }),
  'POST selectMarketOrMerchantArea': listed(contractAreas, { same: ['marketId', 'merchantId'], show }),
})
