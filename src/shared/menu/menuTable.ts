import type { EntryItem } from '@/components/EntryMenu.vue'
import type { RoleCode } from '@/session/power'
import AddressBook from '~icons/ph/address-book-duotone'
import Archive from '~icons/ph/archive-duotone'
import ArrowsLeftRight from '~icons/ph/arrows-left-right-duotone'
import Bank from '~icons/ph/bank-duotone'
import Barricade from '~icons/ph/barricade-duotone'
import BatteryCharging from '~icons/ph/battery-charging-duotone'
import Briefcase from '~icons/ph/briefcase-duotone'
import Broadcast from '~icons/ph/broadcast-duotone'
import Buildings from '~icons/ph/buildings-duotone'
import CalendarBlank from '~icons/ph/calendar-blank-duotone'
import CalendarCheck from '~icons/ph/calendar-check-duotone'
import Car from '~icons/ph/car-duotone'
import CarProfile from '~icons/ph/car-profile-duotone'
import Certificate from '~icons/ph/certificate-duotone'
import ChartBar from '~icons/ph/chart-bar-duotone'
import ChartLineUp from '~icons/ph/chart-line-up-duotone'
import CheckCircle from '~icons/ph/check-circle-duotone'
import CirclesFour from '~icons/ph/circles-four-duotone'
import ClipboardText from '~icons/ph/clipboard-text-duotone'
import ClockClockwise from '~icons/ph/clock-clockwise-duotone'
import Coins from '~icons/ph/coins-duotone'
import CurrencyCircleDollar from '~icons/ph/currency-circle-dollar-duotone'
import Engine from '~icons/ph/engine-duotone'
import Fan from '~icons/ph/fan-duotone'
import FileText from '~icons/ph/file-text-duotone'
import FirstAid from '~icons/ph/first-aid-duotone'
import Fish from '~icons/ph/fish-duotone'
import Footprints from '~icons/ph/footprints-duotone'
import Gavel from '~icons/ph/gavel-duotone'
import Gift from '~icons/ph/gift-duotone'
import Globe from '~icons/ph/globe-duotone'
import HandArrowDown from '~icons/ph/hand-arrow-down-duotone'
import HandArrowUp from '~icons/ph/hand-arrow-up-duotone'
import HandCoins from '~icons/ph/hand-coins-duotone'
import Handshake from '~icons/ph/handshake-duotone'
import IdentificationBadge from '~icons/ph/identification-badge-duotone'
import IdentificationCard from '~icons/ph/identification-card-duotone'
import Invoice from '~icons/ph/invoice-duotone'
import Key from '~icons/ph/key-duotone'
import Lightbulb from '~icons/ph/lightbulb-duotone'
import ListChecks from '~icons/ph/list-checks-duotone'
import LockKey from '~icons/ph/lock-key-duotone'
import MagnifyingGlass from '~icons/ph/magnifying-glass-duotone'
import Medal from '~icons/ph/medal-duotone'
import Megaphone from '~icons/ph/megaphone-duotone'
import NotePencil from '~icons/ph/note-pencil-duotone'
import Package from '~icons/ph/package-duotone'
import Percent from '~icons/ph/percent-duotone'
import PlusCircle from '~icons/ph/plus-circle-duotone'
import Prohibit from '~icons/ph/prohibit-duotone'
import QrCode from '~icons/ph/qr-code-duotone'
import Ranking from '~icons/ph/ranking-duotone'
import Receipt from '~icons/ph/receipt-duotone'
import RoadHorizon from '~icons/ph/road-horizon-duotone'
import Scan from '~icons/ph/scan-duotone'
import SealCheck from '~icons/ph/seal-check-duotone'
import ShieldCheck from '~icons/ph/shield-check-duotone'
import ShoppingBag from '~icons/ph/shopping-bag-duotone'
import ShoppingCart from '~icons/ph/shopping-cart-duotone'
import SignIn from '~icons/ph/sign-in-duotone'
import SignOut from '~icons/ph/sign-out-duotone'
import SquaresFour from '~icons/ph/squares-four-duotone'
import Stamp from '~icons/ph/stamp-duotone'
import Star from '~icons/ph/star-duotone'
import Storefront from '~icons/ph/storefront-duotone'
import Swap from '~icons/ph/swap-duotone'
import Tag from '~icons/ph/tag-duotone'
import Ticket from '~icons/ph/ticket-duotone'
import TrafficCone from '~icons/ph/traffic-cone-duotone'
import Trash from '~icons/ph/trash-duotone'
import Trophy from '~icons/ph/trophy-duotone'
import Truck from '~icons/ph/truck-duotone'
import UserCircleGear from '~icons/ph/user-circle-gear-duotone'
import UserFocus from '~icons/ph/user-focus-duotone'
import UserList from '~icons/ph/user-list-duotone'
import UsersThree from '~icons/ph/users-three-duotone'
import Van from '~icons/ph/van-duotone'
import Vault from '~icons/ph/vault-duotone'
import Wallet from '~icons/ph/wallet-duotone'
import Warehouse from '~icons/ph/warehouse-duotone'
import Windmill from '~icons/ph/windmill-duotone'
import Wrench from '~icons/ph/wrench-duotone'

/** What a tile opens: a route, or the first of several that is for everyone or for the user's role. */
export type MenuPath =
  | string
  | ({ type: 'role'; typeValue: RoleCode; path: string } | { type: 'all'; typeValue?: undefined; path: string })[]

export interface MenuItem extends EntryItem {
  /** Rules and badges know an entry by it. */
  id: string
  lable: string
  /** Joined by commas. */
  searchContent: string
  path: MenuPath
  /** Entry permission, button permission, or an entry of the outside dealer tool. */
  authorityType: 'qx' | 'btnQx' | 'dafengche'
  /** The permission's key; of several, one suffices. */
  sign: string | string[]
  disabled?: boolean
  /** The user may see it. */
  checked?: boolean
  /** Count on the tile. */
  memuNumber?: number
  /** How often the user has opened it. */
  memuClickNumber?: number
}

export interface MenuGroup {
  type?: string
  title: string
  list: MenuItem[]
}

type Row = [
  id: number,
  lable: string,
  icon: MenuItem['icon'],
  path: MenuPath,
  sign: string | string[],
  more?: Partial<MenuItem>,
]

const group = (title: string, tone: EntryItem['tone'], rows: Row[], type?: string): MenuGroup => ({
  type,
  title,
  list: rows.map(([id, lable, icon, path, sign, more]) => ({
    id: String(id),
    lable,
    searchContent: lable,
    icon,
    tone,
    path,
    authorityType: 'qx',
    sign,
    ...more,
  })),
})
const btnQx = { authorityType: 'btnQx' } as const
const dafengche = { authorityType: 'dafengche' } as const
/** Opened as a mini program of the messenger. */
const MINI_PROGRAM = 'weixin'
/** The list of the stock. */
export const CARS = '/pages/carAdmin/carFivePge/guanli/guanli'
const TRADE = ['buyCarAction', 'sellCarAction']
/** Dealers hand in their deals, the market and its inspectors pass them. */
const BOUGHT = ['acquisitionOrder:submitAO', 'acquisitionOrder:passAO']
const SOLD = ['saleCarOrder:submitSO', 'saleCarOrder:passAO']
const VISITORS = ['temporaryCar:societyCarTab', 'temporaryCar:commodityCarTab']
const GATES = ['blackList:deleteBtn', 'blackList:updateBtn']
const PORTAL = ['autohome:bind', 'autohome:unbind']
const LOANS = ['pledgeOrder:change', 'pledgeOrder:release']
const COUPONS = ['verificationManagement:deleteOrder']

/** Every entry of the workbench. */
export const BENCHLIST: MenuGroup[] = [
  group('车辆管理', 'brand', [
    [1, '新建车辆', PlusCircle, '/pages/carAdmin/addCars/addCarOnePage/addCarOnePage', 'addCar'],
    [2, '车辆管理', CarProfile, CARS, 'carAdmin'],
    [3, '在库车辆', Warehouse, `${CARS}?type=zaiku`, 'carAdmin'],
    [6, '待入库', SignIn, `${CARS}?type=dairuku`, 'carAdmin'],
    [7, '待出库', SignOut, `${CARS}?type=daichuku`, 'carAdmin'],
    [8, '待上架', Tag, `${CARS}?type=daishangjia`, 'carAdmin'],
    [4, '已上架', Storefront, `${CARS}?type=yishangjia`, 'carAdmin'],
    [5, '已出库', Archive, `${CARS}?type=yichuku`, 'carAdmin'],
    [
      9,
      '新增特殊车',
      Van,
      '/pages/carAdmin/addSpecialCar/addSpecialCar',
      ['addBackUpsCar', 'monthCar', 'busiCar', 'temporaryCar:societyCarTab', 'temporaryCar:commodityCarTab'],
    ],
    [10, '整备车辆', Wrench, '/pages/backupsCar/backupsCarList/backupsCarList', 'addBackUpsCar'],
    [12, '业务车', Briefcase, '/pages/BusiCar/busiCar/busiCar', 'busiCar'],
    [97, '车辆移库', ArrowsLeftRight, '/pages/carAdmin/moveLibPage/moveLibList', 'carAdmin'],
    [46, '盘库系统', ClipboardText, '/pages/inventory/index/index', 'carAdmin'],
    [
      13,
      '车辆回收站',
      Trash,
      '/pages/carAdmin/carAction/carRecycleBinPage/carRecycleBinListPage',
      ['carRecycleBin:deleteCar', 'carRecycleBin:recoverCar'],
      btnQx,
    ],
  ]),
  group('检测', 'done', [
    [
      14,
      '检测管理',
      SealCheck,
      [
        { type: 'role', typeValue: 'inspector', path: '/pages/testing/testingList/testingList' },
        { type: 'all', path: '/pages/testingContent/testingList/testingList' },
      ],
      'testingAdmine',
    ],
    [15, '外检系统', MagnifyingGlass, '/pages/outTest/list/list', 'testingAdmine'],
    [16, '检测进度', ListChecks, '/pages/vehicleDetection/vehicleDetectionList/vehicleDetectionList', 'testingAdmine'],
    [98, '检测订单', ClipboardText, '/pages/testing/testingOrdinaryList/testingOrdinaryList', 'testingAdmine'],
    [99, '检测下单', PlusCircle, '/pages/testAddCar/testAddCarPage', 'testingAdmine'],
  ]),
  group('过户开票', 'notice', [
    [17, '过户录入', NotePencil, '/pages/transfterRecodePage/transfterRecodePage', 'invoiceAdmine'],
    [21, '发票管理', Receipt, '/pages/ticket/list/listShudianPage', 'invoiceAdmine'],
    [23, '发票草稿', FileText, '/pages/ticket/draftsPage/draftsListPage', 'draftsList'],
    [30, '预过户', Swap, '/pages/preTransfer/preTransferList/preTransferList', 'isPreTransfer'],
  ]),
  group('车况与保险', 'done', [
    [
      20,
      '历史⻋况',
      ClockClockwise,
      '/pages/loosInsurance/carConditionPage/carConditionPage',
      'queryInsurance',
      { searchContent: '历史⻋况,历史车况' },
    ],
    [
      25,
      '⻋况订单',
      ClipboardText,
      '/pages/loosInsurance/carConditionPage/carConditionOrderListPage',
      'orderInsurance',
      { searchContent: '⻋况订单,车况订单' },
    ],
    [
      104,
      '维保查询',
      MagnifyingGlass,
      '/pages/loosInsurance/queryInsurance/queryInsurance?type=1',
      'queryInsurance',
      { searchContent: '维保查询,出险查询' },
    ],
    [105, '电池报告', BatteryCharging, '/pages/loosInsurance/queryInsurance/queryInsurance?type=2', 'eleReport'],
    [26, '维保订单', Engine, '/pages/maintenance/maintenanceListPage', 'maintenanceOrder'],
    [32, '待续保', ShieldCheck, '/pages/waitRenewInsuranceListPage/waitRenewInsuranceListPage', 'carAdmin'],
    [33, '待年检', CalendarCheck, '/pages/waitYearCheckListPage/waitYearCheckListPage', 'carAdmin'],
  ]),
  group('车辆出入', 'waiting', [
    [11, '临车管控', Barricade, '/pages/temporaryCar/index/index', 'temporaryCar'],
    [27, '包月车', CalendarBlank, '/pages/monthlyRentalCar/monthlyRentalCarList', 'monthCar'],
    [28, '道闸管控', TrafficCone, '/pages/PDA/index/index', ['PDAControl:inState', 'PDAControl:outState'], btnQx],
    [29, '道闸日志', RoadHorizon, '/pages/barrier/barrierLog/barrierLog', 'temporaryCar'],
    [31, '黑名单', Prohibit, '/pages/barrier/blacklist/blacklist', GATES, btnQx],
    [35, '道闸白名单', CheckCircle, '/pages/barrierGateWhitelist/barrierGateWhitelist', VISITORS, btnQx],
    [36, '停车费查询', CurrencyCircleDollar, '/pages/queryCarFarePage/queryCarFarePage', 'queryFerr'],
    [24, '商户验证', Scan, '/pages/verification/index/index', VISITORS, btnQx],
  ]),
  group('车源与批售', 'brand', [
    [18, '市场车源', Car, '/pages/thirdSquare/marketVehicleSource/carList/carList', 'marketVehicleSource'],
    [22, '特价资源车', Percent, '/pages/goodCar/carList/carList', 'goodCar'],
    [19, '批售广场', Storefront, '/pages/carWholesale/whoLesaleList/whoLesaleList', 'wholesalePlaza'],
    [34, '批售管理', Package, '/pages/carWholesale/whoCoutrolList/whoCoutrolList', 'whoCoutrol'],
    [52, '线索管理', Lightbulb, '/pages/wisdom/ver2/wisdomListPage', 'marketVehicleSource'],
    [78, '大风车车源', Windmill, MINI_PROGRAM, 'marketVehicleSource'],
    [81, '车易拍', Gavel, MINI_PROGRAM, 'marketVehicleSource'],
    [54, '轿车托运', Truck, MINI_PROGRAM, 'carAdmin'],
  ]),
  group('营销', 'violet', [
    [
      40,
      '营销神器',
      Megaphone,
      '/pages/microShop/printPage/marketingArtifactList/marketingArtifactList',
      'creativePosters',
    ],
    [37, '我的微店', ShoppingBag, '/pages/microShop/shopHome/shopHome', 'creativePosters'],
    [38, '我的名片', IdentificationCard, '/pages/microShop/businessCard/cardIndex/cardIndex', 'businessCard'],
    [39, '潜客中心', UserFocus, '/pages/microShop/visitGuest/visitCenter/visitCenter', 'businessCard'],
    [102, '潜客记录', Footprints, '/pages/microShop/visitGuest/visitLog/visitLog', 'businessCard'],
    [103, '全网车源', Globe, '/pages/thirdSquare/allNetwork/carList/carList', 'marketVehicleSource'],
    [41, '市场微店', Buildings, '/pages/marketTinyShop/index/index', 'marketVehicleSource'],
  ]),
  group('外部平台', 'notice', [
    [51, '之家同步', Globe, '/pages/autohome/autohomeMerchantsListPage', PORTAL, btnQx],
    [77, '省心卖', Handshake, '/pages/autohome/autohomeListCarMarketPage', PORTAL, btnQx],
    [
      49,
      '闲鱼同步',
      Fish,
      '/pages/goofish/goofishMain',
      ['bindXY:auditPass', 'bindXY:auditReject', 'bindXY:newCar', 'bindXY:unBind'],
      btnQx,
    ],
    [71, '大风车', Fan, '/pages/windmill/listPage', 'carAdmin', dafengche],
    [110, '大风车店铺', Windmill, '/pages/windmill/shopList', 'carAdmin'],
    [72, '大风车营销', Broadcast, 'mars://open', 'carAdmin', dafengche],
  ]),
  group('库存融资', 'violet', [
    [67, '融资申请', HandCoins, '/pages/libFinancialManager/monyApplyPage', LOANS, btnQx],
    [68, '车辆预审', Certificate, '/pages/libFinancialManager/certPreAuditPage', LOANS, btnQx],
    [69, '库融订单', Bank, '/pages/libFinancialManager/listPage', LOANS, btnQx],
    [70, '金融公司订单', Vault, '/pages/libFinancialManager/listPage?type=2', LOANS, btnQx],
    [
      42,
      '金融管控车',
      LockKey,
      '/pages/financialControl/list',
      [
        'financialControl:cancelFreeze',
        'financialControl:create',
        'financialControl:delete',
        'financialControl:freezeCar',
        'financialControl:modify',
        'financialControl:unfreezeCar',
      ],
      btnQx,
    ],
  ]),
  group(
    '经销平台',
    'brand',
    [
      [83, '经销平台', CirclesFour, '/pages/sellSystem/sellSystemPlatformPage/sellSystemPlatformPage', TRADE],
      [84, '电子账户', Wallet, '/pages/sellSystem/eleAccountMainPage/eleAccountMainPage', TRADE],
      [85, '我要收车', HandArrowDown, '/pages/sellSystem/selectCarPage/selectBuyCarPage', 'buyCarAction'],
      [86, '我要卖车', HandArrowUp, '/pages/sellSystem/selectCarPage/selectSellCarPage', 'sellCarAction'],
      [87, '收车订单', ClipboardText, '/pages/sellSystem/buyCarPage/buyCarOrdersPage', BOUGHT, btnQx],
      [90, '销售订单', ShoppingCart, '/pages/sellSystem/sellCarPage/sellCarOrdersPage', SOLD, btnQx],
      [88, '收购过户', Invoice, '/pages/sellSystem/transferTicket/transferListPage', TRADE],
      [89, '销售过户', Stamp, '/pages/sellSystem/transferTicket/transferListPage?type=1', TRADE],
      [91, '结算分润', Coins, '/pages/sellSystem/settleBenefit/settleBenefitListPage', 'settleStatistic'],
      [93, '结算统计', ChartBar, '/pages/sellSystem/onlineAcc/settleStatistics/settleStatistics', 'settleStatistic'],
    ],
    'sellSystem',
  ),
  group('会员与积分', 'waiting', [
    [55, '消费记录', Ticket, '/pages/merchantMembers/consumeRecordsPage', ['carAdmin', 'invoiceAdmine']],
    [56, '车市会员', UsersThree, '/pages/member/cMemberAdminList', COUPONS, btnQx],
    [57, '认证会员', Medal, '/pages/member/certifiedMemberList', COUPONS, btnQx],
    [58, '卡券核销', QrCode, '/pages/member/verificationCard', COUPONS, btnQx],
    [59, '核销管理', ListChecks, '/pages/member/verificationAdminList', COUPONS, btnQx],
    [60, '积分商城', Gift, '/pages/integral/integralShop/integralShop', 'carAdmin'],
    [
      61,
      '积分订单',
      ShoppingBag,
      '/pages/pointsMall/orderListPage',
      [
        'integralOrder:inteBack',
        'integralOrder:inteCancel',
        'integralOrder:inteConversion',
        'integralOrder:inteDelete',
      ],
      btnQx,
    ],
    [62, '售后订单', FirstAid, '/pages/afterSaleOrder/afterSaleOrderListPage', 'afterSaleOrder'],
  ]),
  group('客户与员工', 'notice', [
    [43, '客户管理', AddressBook, '/pages/customer/customerList/customerListPage', 'carAdmin'],
    // The older records.
    [100, '客户列表', UserList, '/pages/customer/customerList/customerList?type=0', 'carAdmin'],
    [101, '来访登记', IdentificationBadge, '/pages/customer/customerList/customerList?type=2', 'carAdmin'],
    [
      45,
      '员工管理',
      UserCircleGear,
      '/pages/staff/staffListPage/staffListPage',
      [
        'staffAdmine:addStaff',
        'staffAdmine:deleteStaff',
        'staffAdmine:disableStaff',
        'staffAdmine:enableStaff',
        'staffAdmine:modifyStaff',
        'staffAdmine:resetStaffPwd',
      ],
      btnQx,
    ],
    [53, '钥匙管理', Key, '/pages/keyAdmin/listPage', 'carAdmin'],
    [
      47,
      '商户评级',
      Star,
      [
        { type: 'role', typeValue: 'merchan', path: '/pages/grade/info/merchantInfo' },
        { type: 'role', typeValue: 'merchanstaff', path: '/pages/grade/info/merchantInfo' },
        { type: 'all', path: '/pages/grade/list/list' },
      ],
      'merchantAssessmentRanking',
    ],
    [48, '商户业务评级', ChartLineUp, '/pages/business/businessList', 'merchantAssessmentRanking'],
    [50, '员工业务评级', Ranking, '/pages/business/businessListOa', 'merchantAssessmentRanking'],
    [82, '商户考核排行', Trophy, '/pages/me/rankingTabMain/rankingTabMain', 'merchantAssessmentRanking'],
    [65, '数据统计', ChartBar, '/pages/statistics/statistics', ['statisticsData:operation'], btnQx],
  ]),
]

const entries = BENCHLIST.flatMap(({ list }) => list)
export const menuById = (id: string) => entries.find((entry) => entry.id === id)!

/** Above the car list. */
export const MENUS_CARLIST_TOP = ['18', '19', '20', '22'].map(menuById)

/** Closes every selection and leads to the whole workbench. */
export const ALL_MENUS: MenuItem = {
  id: '-1',
  lable: '全部',
  searchContent: '',
  icon: SquaresFour,
  tone: 'idle',
  path: '/pages/home/workbench/workbench_page',
  authorityType: 'qx',
  sign: '',
}
