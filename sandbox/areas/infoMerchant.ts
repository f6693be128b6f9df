import {
  merchantLibrary,
  movesInAndOut,
  outAnalysis,
  stockAnalysis,
  transfers,
  yearOfBusiness,
} from '../figures/business'
import { forMenu } from '../figures/common'
import { certifiedOut, inspections, inspectorsWork, loans } from '../figures/services'
import { serve } from '../serve'

serve('/infoMerchant', {
  'POST isInLibrary': forMenu('inventory:invenVehicleStat', merchantLibrary),
  'POST isInOutLibrary': forMenu('inventory:outInLibStat', movesInAndOut(true)),
  'POST isInVehicle': forMenu('inventory:invenVehicleAnalysis', stockAnalysis(true)),
  'POST isManagement': forMenu('operation:operationDataStat', yearOfBusiness(true)),
  'POST isMerchantTransfer': forMenu('operation:transferAnalysis', transfers('merchant')),
  'POST isAgencyTransfer': forMenu('operation:transferAnalysis', transfers('agency')),
  'POST isOutVehicle': forMenu('operation:outVehicleAnalysis', outAnalysis(true)),
  'POST isTestingMerchant': forMenu('detection:vehicleDetectionData', inspections),
  'POST isTestingInspector': forMenu('detection:vehicleDetectionData', inspections),
  'POST isTestingAuthMerchant': forMenu('detection:authOutLibStat', certifiedOut),
  'POST isTestingName': forMenu('detection:detectorStat', inspectorsWork),
  'POST isKuRongMerchant': forMenu('libFinance:vehicleLibFinanceData', loans('monthInOut')),
})
