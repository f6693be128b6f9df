import { gates } from './gates'
import { markets } from './markets'
import { settings as env } from './settings'
import { testingNameState, testingResultState } from './testing'

const staticHost = env.VITE_STATIC_HOST ?? '/host/'

/** Every fixed value that the app is built with. Read, never written. */
export const config = {
  // Addresses. Calls go to `baseUrlHead` + "lanyu" + path; uploads to `baseUrlHead` + one of the paths below.
  baseUrlHead: env.VITE_API ?? '/',
  basePcUrlHead: env.VITE_OPEN_API ?? '/',
  baseUrlAuto: `${env.VITE_CAR_PORTAL ?? '/host/'}che168/open/api/v1/`,
  staticHost,
  /** Where the car portal keeps the pictures that it names without a host. */
  carPortalPictures: env.VITE_CAR_PORTAL_PICTURES ?? `${staticHost}portal/`,

  uploadCarImage: 'lanyu/car/uploadCar',
  uploadTestImage: 'lanyu/upload/multipartFile',
  uploadCustomerImage: 'lanyu/customer/uploadCustomer',
  uploadMailtruckImage: 'lanyu/mailtruck/uploadConfig',
  uploadReadCarRegistration: 'lanyu/aliOcrApi/readCarRegistration',
  uploadCarBasicPhoto: 'lanyu/app/testingProcess/uploadCarBasicPhoto',
  uploadInvoicePreEntry: 'lanyu/invoicePreEntry/upload',
  uploadRating: 'lanyu/app/rating/uploadRating',
  uploadInspection: 'lanyu/invoice/uploadInspection',
  uploadUserHead: 'lanyu/sys/user/uploadHead',
  uploadCarImgAndSign: 'lanyu/torvo/uploadSign',
  uploadAddBackUpsCar: 'lanyu/merchant/uploadMerchant',
  uploadVideoUrl: 'lanyu/invoicePreEntry/uploadVideo',
  uploadAutoHomeImg: 'lanyu/autohome/uploadAutoHomeImg',
  uploadPDF: 'lanyu/car/uploadPdf',
  /** Goes with every new avatar in the place of the user's id. */
  avatarUserId: env.VITE_AVATAR_USER ?? '',

  /** Writes every call and its answer to the console. */
  isLog: Boolean(env.VITE_LOG),
  /** Answers authorisation requests of the outside dealer tool. */
  isAuthRelease: true,
  /** The dealer platform is open. */
  isSellSystemRelease: true,
  /** Inspection results show and need evidence pictures. */
  isPicCunZhengRelease: true,
  /** Invoices are fully digital. */
  isShudianGaizaoRelease: true,
  /** Lists offer to take an issued invoice back by a red one. */
  isRedReversalOpen: false,
  /** The bank search of account forms starts at the first character. */
  isSellSystemModifyBankCode: true,
  /** Marks every car as having a VR view ("true") or none ("false"); without it the cars tell. */
  newVrTrue: env.VITE_NEW_VR,
  isDebugDafengche: false,
  /** Shows the outside report service's sample instead of the sample document. */
  isInsuranceDasouche: false,

  /** Slow services, whose time-out has texts of its own. */
  readApiList: ['getAnalysisByVin', 'aliOcrApi'],
  /** What storage holds of the signed-in user. */
  localStorageBlackList: [
    'levels',
    'token',
    'qx',
    'entryPermission',
    'cliqueId',
    'cliqueName',
    'marketId',
    'marketName',
    'merchantId',
    'merchantName',
    'agencyId',
    'agencyName',
    'userId',
    'username',
    'mobile',
    'availablePoints',
    'monthGrade',
    'quarterGrade',
    'noticeList',
  ],
  /** The rank of each role. */
  powerPriority: {
    admine: 8,
    group: 7,
    groupstaff: 6,
    market: 5,
    marketstaff: 4,
    inspector: 3,
    agency: 2,
    vip: 2,
    merchan: 2,
    agencystaff: 1,
    vipstaff: 1,
    merchanstaff: 1,
  },
  testingNameState,
  testingResultState,
  /** How often dashboards ask for the cars that wait, in milliseconds. */
  durationTimeUpdate: 180_000,
  /** Yuan; the price from which maintenance records start when they carry none. */
  minPenghaiPrice: 29,
  ...markets,
  ...gates,

  // Pages and apps of others; a release sets its own.
  IOSAPPSTOREADDRESS: env.VITE_APP_STORE ?? 'https://apps.example.com/app/lanyu',
  dafengcheAppPackageNameRelease: env.VITE_DEALER_TOOL ?? 'com.example.dealertool',
  dafengcheAppPackageNameDebug: env.VITE_DEALER_TOOL_DEBUG ?? 'com.example.dealertool.debug',
  /** Where the dealer tool takes answers on iOS. */
  dafengcheCallbackScheme: env.VITE_DEALER_TOOL_SCHEME ?? 'dealertool',
  dafengcheDownloadPage: env.VITE_DEALER_TOOL_PAGE ?? 'https://dealertool.example.com/download',
  sampleUrlZurovizoz: `${staticHost}microShop/sample-zurovizoz.pdf`,
  /** Kept URI-encoded. */
  sampleUrlDasouche: encodeURIComponent(env.VITE_SAMPLE_REPORT ?? 'https://report.example.com/sample'),
  outsideReportHost: env.VITE_REPORT_HOST ?? 'https://report.example.com',
  outsideReportDomain: env.VITE_REPORT_DOMAIN ?? 'report.example.com',
  goofishBindUrl:
    env.VITE_GOOFISH_BIND ||
    'https://bind.example.com/authorize?response_type=code&redirect_uri=https%3A%2F%2Flanyu.example.com%2Fbind&force_auth=true&sp=xianyu&client_id=lanyu',
  /** By this name the binding page takes what the app tells it. */
  goofishBindReceiver: 'receiveAppMessage',
  /** Who wants to join the system calls here. */
  cooperationPhone: env.VITE_COOPERATION_PHONE ?? '400-000-0000',
  /** Of partners, opened by menu tiles. */
  miniPrograms: {
    shipping: env.VITE_MINI_SHIPPING ?? 'gh_shipping',
    carSource: env.VITE_MINI_CAR_SOURCE ?? 'gh_carsource',
    auction: env.VITE_MINI_AUCTION ?? 'gh_auction',
  },
  /** Our own app, as the messenger knows it; payments there name it. */
  messengerAppId: env.VITE_MESSENGER_APP ?? 'wxlanyu',
  /** Our own, in which anybody can ask for a car's past. */
  conditionMiniProgram: env.VITE_MINI_CONDITION ?? 'gh_condition',
  /** Our own, in which orders are paid. */
  paymentMiniPrograms: {
    transfer: env.VITE_MINI_TRANSFER_PAYMENT ?? 'gh_transferpay',
    report: env.VITE_MINI_REPORT_PAYMENT ?? 'gh_reportpay',
    condition: env.VITE_MINI_CONDITION_PAYMENT ?? 'gh_conditionpay',
    monthCard: env.VITE_MINI_MONTH_CARD_PAYMENT ?? 'gh_monthcardpay',
  },
  /** Six digits, which the server gives an account whose password is reset; the question names them. */
  resetPassword: env.VITE_RESET_PASSWORD ?? '',
  /** The app's customer service, as it is shown. */
  serviceHotline: env.VITE_SERVICE_HOTLINE ?? '400-000-0000',
  /** Where anybody can check an invoice; it is printed on each. */
  invoiceCheckPage: env.VITE_INVOICE_CHECK ?? 'https://invoice-check.example.com',
  mapHost: env.VITE_MAP_HOST ?? 'https://map.example.com',
  /** The map service's app, which plans a route. */
  mapApps: {
    android: env.VITE_MAP_APP_ANDROID ?? 'mapapp://route/plan/',
    ios: env.VITE_MAP_APP_IOS ?? 'mapapp://navi',
  },
  /** Plans the way to a market whose car is offered wholesale. */
  routeApp: { package: 'com.autonavi.minimap', android: 'amapuri://route/plan', ios: 'iosamap://navi' },
  webShopDomain: env.VITE_WEB_SHOP ?? 'shop.example.com',
}

export type RoleCode = keyof typeof config.powerPriority
