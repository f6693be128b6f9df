import {
  library,
  merchantsIn,
  merchantsOut,
  merchantsOutPages,
  movesInAndOut,
  outAnalysis,
  stockAnalysis,
  transfers,
  valueServices,
  yearOfBusiness,
} from '../figures/business'
import { forMenu, parkingSpaces } from '../figures/common'
import {
  certifiedOut,
  inspections,
  inspectorsWork,
  loans,
  merchantsTested,
  merchantsWithLoans,
} from '../figures/services'
import { serve } from '../serve'

serve('/infoMarket', {
  'POST isFullLibrary': forMenu('inventory:marketFullLibStat', parkingSpaces),
  'POST isInLibrary': forMenu('inventory:invenVehicleStat', library),
  'POST isInOutLibrary': forMenu('inventory:outInLibStat', movesInAndOut(false)),
  'POST isInVehicle': forMenu('inventory:invenVehicleAnalysis', stockAnalysis(false)),
  'POST isInMerchant': forMenu('inventory:vehicleDealerStat', merchantsIn),
  'POST isMarketManagement': forMenu('operation:marketOperateData', yearOfBusiness(false)),
  'POST isMarketTransfer': forMenu('operation:transferAnalysis', transfers('market')),
  'POST isValueService': forMenu('operation:addedBusinessStat', valueServices),
  'POST isOutVehicle': forMenu('operation:outVehicleAnalysis', outAnalysis(false)),
  'POST isOutMerchant': forMenu('operation:vehicleDealerStat', merchantsOut),
  'POST getOutMerchantByMarketId': forMenu('operation:vehicleDealerStat', merchantsOutPages),
  'POST isTestingMarket': forMenu('detection:marketDetectionData', inspections),
  'POST isTestingAuth': forMenu('detection:authOutLibStat', certifiedOut),
  'POST isTestingMerchant': forMenu('detection:vehicleDealerStat', merchantsTested),
  'POST isTestingName': forMenu('detection:detectorStat', inspectorsWork),
  'POST isKuRongMarket': forMenu('libFinance:marketLibFinanceData', loans('monthInfo')),
  'POST isKuRongMerchant': forMenu('libFinance:vehicleDealerStat', merchantsWithLoans),
})
