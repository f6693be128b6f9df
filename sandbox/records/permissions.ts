import type { RoleCode } from '@/config'

/**
 * Who holds a right: M the people of a market and those above them, D its dealers, I inspectors, A agencies,
 * V major customers. What roles alone decide needs none.
 */
const SIDES: Record<RoleCode, string> = {
  admine: 'M',
  group: 'M',
  groupstaff: 'M',
  market: 'M',
  marketstaff: 'M',
  inspector: 'I',
  merchan: 'D',
  merchanstaff: 'D',
  agency: 'A',
  agencystaff: 'A',
  vip: 'V',
  vipstaff: 'V',
}

/** Areas and menus that may be opened. */
const entries: Record<string, string> = {
  M: 'busiCar',
  MD: 'addBackUpsCar afterSaleOrder businessCard buyCarAction creativePosters merchantAssessmentRanking queryFerr sellCarAction settleStatistic temporaryCar whoCoutrol wholesalePlaza',
  MDI: 'addCar carAdmin',
  MDA: 'isPreTransfer',
  MDIA: 'draftsList eleReport goodCar invoiceAdmine maintenanceOrder monthCar orderInsurance queryInsurance testingAdmine',
  MDIAV: 'indexNewCar marketVehicleSource',
}

const FIELDS =
  'brandModel exteriorColor licenseInfo licensedAt linkPeople manufactureDate mileage newCarGuidePriceCents operationUrl pic retailPrice valuation vin'

/** What may be done there. */
const buttons: Record<string, Record<string, string>> = {
  PDAControl: { M: 'inState outState' },
  acquisitionOrder: {
    MD: 'cancelAO deleteAO sellAO submitAO updateAO',
    D: 'cancelAOBank pay refundAO',
    MI: 'passAO rejectAO',
  },
  autohome: { MD: 'bind unbind' },
  backupsCarList: { MD: 'deleteBtn updateBtn' },
  'backupsCarList:stateCompile': { MD: 'applyLibrary outBound' },
  bindXY: { M: 'auditPass auditReject', MD: 'newCar unBind' },
  blackList: { M: 'deleteBtn updateBtn' },
  busiCar: { M: 'delete updata' },
  'carAdmin:carInfo': { MD: 'deleteCar editCar get268VReport returnCar stateCompile uploadReport' },
  'carAdmin:carInfo:editCar:indicatorCar': { MD: FIELDS },
  'carAdmin:carInfo:editCar:newCar': { MD: FIELDS },
  'carAdmin:carInfo:editCar:usedCar': { MD: FIELDS },
  'carAdmin:editCar': { MD: 'exteriorColor retailPrice' },
  'carAdmin:stateCompile': { MD: 'applyLibrary applySale outBound' },
  carAdminDaiChuKu: { M: 'batchAudit' },
  carRecycleBin: { MD: 'deleteCar recoverCar' },
  customerAdmine: { M: 'rent', MDI: 'buy sell' },
  'customerAdmine:buy': { M: 'pushCar', MD: 'allocation', MDI: 'addFollow del phone updataEssen' },
  'customerAdmine:rent': { M: 'addFollow allocation del phone pushCar updataEssen' },
  'customerAdmine:sell': { M: 'pushCar', MD: 'allocation', MDI: 'addFollow del phone updataEssen' },
  draftsList: { MDIA: 'deleteDrafts' },
  financialControl: { M: 'cancelFreeze create delete freezeCar modify unfreezeCar' },
  integralOrder: { M: 'inteBack inteConversion', MD: 'inteCancel inteDelete' },
  inventory: { M: 'tuisong' },
  isPreTransfer: { M: 'auditReject auditResolve', MD: 'delete goAuth qrcode update' },
  keyAdmin: { I: 'back', MDI: 'urgent' },
  merchantRating: { M: 'addNew' },
  'microShop:shopServe': { MD: 'carConsign preCommission preTest preTransfer visitEvalue' },
  monthCar: { MDIA: 'delete updata' },
  moveListApply: { D: 'audit newApply' },
  orderInsurance: { MDIA: 'cancel delete lookReport payorder refundAction' },
  pledgeOrder: { MD: 'change release' },
  saleCarOrder: { MD: 'cancelSO deleteSO submitSO updateSO', MI: 'passAO rejectAO' },
  'sellsystemBuyTransfer:list': { MD: 'cancelTicket delete modifyTicket' },
  'sellsystemSellTransfer:list': { MD: 'cancelTicket delete modifyTicket' },
  staffAdmine: { MDA: 'addStaff deleteStaff disableStaff enableStaff modifyStaff resetStaffPwd' },
  statisticsData: { MD: 'inventory libFinance marketing wholesale', MDI: 'detection', MDA: 'operation' },
  'statisticsData:detection': {
    M: 'marketDetectionData vehicleDealerStat',
    DI: 'vehicleDetectionData',
    MD: 'authOutLibStat',
    MI: 'detectorStat',
  },
  'statisticsData:inventory': {
    M: 'marketFullLibStat vehicleDealerStat',
    MD: 'invenVehicleAnalysis invenVehicleStat outInLibStat',
  },
  'statisticsData:libFinance': { M: 'marketLibFinanceData vehicleDealerStat', D: 'vehicleLibFinanceData' },
  'statisticsData:marketing': { MD: 'carHotStatInMarketing merchantMicroShopStat microShopDataStat' },
  'statisticsData:operation': {
    M: 'addedBusinessStat marketOperateData transferCarSourceFlow vehicleDealerStat',
    D: 'operationDataStat',
    MD: 'outVehicleAnalysis',
    MDA: 'transferAnalysis',
  },
  'statisticsData:wholesale': { MD: 'buridPointsDataStat carHotStat operateDataStat wholesaleCarStat' },
  temporaryCar: { MD: 'commodityCarTab deleteCar finTmpOutCarTab societyCarTab' },
  'temporaryCar:finTmpOutCarTab': { M: 'delete pass reject' },
  testingAdmine: {
    M: 'auditReject auditResolve',
    MD: 'update',
    MI: 'auditReport',
    I: 'continue startTesting',
    MDI: 'applyTesting cancel lookReport',
  },
  'ticket:list': {
    MDIA: 'cancelTicket changeTicket delete delivery invalid modifyTicket redDelivery relocationEntry remoteAuth uploadVideo',
  },
  verificationManagement: { MD: 'deleteOrder' },
  whoCoutrol: { M: 'auditReject auditResolve', MD: 'byWhocar cancel update' },
}

const rights = [
  ...Object.entries(entries).map(([sides, keys]) => ({ sides, keys: keys.split(' '), entry: true })),
  ...Object.entries(buttons).flatMap(([page, held]) =>
    Object.entries(held).map(([sides, words]) => ({
      sides,
      keys: words.split(' ').map((word) => `${page}:${word}`),
      entry: false,
    })),
  ),
]
/** Every menu, and every button by the page's key. */
export const entryKeys = rights.filter(({ entry }) => entry).flatMap(({ keys }) => keys)
export const buttonKeys = rights.filter(({ entry }) => !entry).flatMap(({ keys }) => keys)

export const rightsOf = (role: RoleCode) =>
  rights.filter(({ sides }) => sides.includes(SIDES[role])).flatMap(({ keys }) => keys)

const CARS = /^(addCar|goodCar|marketVehicleSource|car(Admin|RecycleBin)|testingAdmine)/
/** Who looks after the cars of all markets has nothing else to do there. */
export const carRights = rightsOf('market').filter((key) => CARS.test(key))

const FINANCE = /^(temporaryCar(:finTmpOutCarTab.*)?$|financialControl:|pledgeOrder:|statisticsData:libFinance)/
/** A finance company works in a market, but lends only: it keeps the cars that secure its loans. */
export const financeRights = rightsOf('market').filter((key) => FINANCE.test(key))
