import { daysAgo, hexId, minutesAgo, now } from '../make'
import { openPayment } from '../payments'
import { table } from '../tables'
import { cars } from './cars'
import { serviceOf } from './markets'
import { agencies, merchantsOf } from './merchants'

/** A transfer that is prepared before anybody comes to the window. */
export interface PreTransfer {
  id: string
  marketId: string
  marketName: string
  merchantId: string | null
  merchantName: string | null
  agencyId: string | null
  /** "0" verified, "1" audited. */
  isPreTransferAuth: string
  orderStatus: string
  transactionStatus: string
  payType: string | null
  payInfo: string | null
  invoiceStatus: string
  isPaymentOrderNo: string | null
  createDate: string
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- the form writes many more
  [field: string]: any
}
/** As an order begins. */
export const newOrder = () => ({
  transactionStatus: '',
  serialNumber: null,
  payType: null,
  payInfo: null,
  invoiceStatus: '0',
  isPaymentOrderNo: null,
  rejectionReason: null,
  createDate: now(),
})

/** What markets sell with it, in yuan. A market that is not named goes by the first. */
const GOODS: Record<string, [goodsName: string, amountPayable: number][]> = {
  671: [
    ['预过户认证服务', 19.9],
    ['预过户加急服务', 49.9],
  ],
  d25: [['预过户认证服务', 0]],
  dlh: [],
}
export const goodsOf = (marketId: string) =>
  (GOODS[marketId] ?? GOODS[671]!).map(([goodsName, amountPayable]) => ({ goodsName, amountPayable }))

export const pay = (order: PreTransfer) =>
  Object.assign(order, { transactionStatus: '1', serialNumber: `ZF${now().replace(/\D/g, '')}` })
/** Begins a payment at the service's present price. */
export function begin(order: PreTransfer) {
  const [goods] = goodsOf(order.marketId)
  const fen = Math.round(goods!.amountPayable * 100)
  order.payInfo = openPayment({ title: goods!.goodsName, fen, paid: () => pay(order) })
  return order.payInfo
}

const PERSON = {
  isSellEnterprise: '1',
  oldMasterName: '沈晓燕',
  oldMasterIdNum: '330108199106182246',
  oldMasterPhone: '13800138001',
  oldMasterAddress: '杭州市滨江区江南大道100号',
  sellIdCardPortraitPath: '/host/papers/idcard-1.jpg',
  sellIdCardHeadPortraitPath: '/host/papers/idcard-1.jpg',
  sellIdCardNationalPath: '/host/papers/idcard-2.jpg',
  sellIdCardInfo:
    '沈晓燕 女 汉 1991 06 18 杭州市滨江区江南大道100号 330108199106182246 杭州市公安局 2015 03 01 2035 03 01',
}
const COMPANY = {
  isSellEnterprise: '2',
  oldMasterName: '杭州江南汽车租赁有限公司',
  oldMasterIdNum: '91330108MA2CDT3K7X',
  oldMasterPhone: '13800138001',
  oldMasterAddress: '杭州市滨江区江南大道88号',
  sellBusinessLicensePath: '/host/papers/licence.jpg',
}

type Seed = Partial<PreTransfer>
const PAID = { transactionStatus: '1', serialNumber: 'ZF20261200018', payType: 'A01' }
const BEGUN = { orderStatus: '1', transactionStatus: '0', payType: 'A01' }
const pages = (count: number) => Array.from({ length: count }, (_, page) => `/host/papers/archive-${page}.jpg`).join()
const VERIFIED = (): Seed[] => [
  { orderStatus: '1' },
  { ...BEGUN, createDate: minutesAgo(20) },
  { ...BEGUN, createDate: minutesAgo(120) },
  { ...PAID, orderStatus: '1', createDate: minutesAgo(121) },
  { ...BEGUN, transactionStatus: '2' },
  { ...PAID, orderStatus: '2', otherPath: pages(3) },
  { ...PAID, orderStatus: '2', invoiceStatus: '1' },
  { ...PAID, orderStatus: '3' },
  { orderStatus: '4' },
  // From before the market changed its way.
  { orderStatus: '0', isPreTransferAuth: '1', carCertificateOfRegistrationPath: `${pages(1)}, ,${pages(1)}` },
]
const AUDITED = (): Seed[] => [
  { orderStatus: '0' },
  { orderStatus: '0', ...COMPANY },
  { orderStatus: '2' },
  { orderStatus: '2', invoiceStatus: '1' },
  { orderStatus: '5', rejectionReason: '登记证书照片不完整' },
]

export const preTransfers = table<PreTransfer>('id', () =>
  ['671', 'fb9', 'd25', 'f2f'].flatMap((marketId) => {
    const mode: string = serviceOf(marketId).isPreTransferAuth
    const { merchantId, merchantName, marketName } = merchantsOf(marketId)[0]!
    const { agencyId, agencyName } = agencies.rows.find((one) => one.marketId === marketId)!
    const stock = cars.rows.filter((car) => car.marketId === marketId)
    const ofMerchant = {
      subCompanyId: merchantId,
      subCompanyName: merchantName,
      isAgency: '2',
      merchantId,
      merchantName,
      agencyId: null,
    }
    const ofAgency = {
      subCompanyId: agencyId,
      subCompanyName: agencyName,
      isAgency: '1',
      merchantId: null,
      merchantName: null,
      agencyId,
    }
    const open = { orderStatus: mode === '0' ? '1' : '0' }
    const seeds = mode === '0' ? VERIFIED() : AUDITED()
    return [...seeds, { ...open, ...ofAgency }].map((seed, index): PreTransfer => {
      const car = stock[index]
      const order: PreTransfer = {
        ...newOrder(),
        ...ofMerchant,
        id: hexId('pre-transfer', marketId, index),
        marketId,
        marketName,
        subUserId: hexId('user', 'merchan', marketId),
        isPreTransferAuth: mode,
        createDate: index ? daysAgo(index) : now(),
        ...PERSON,
        currentPlateNumber: car?.currentPlateNumber || '皖A12345',
        vin: car?.vin ?? 'LSVAM4187C2184007',
        vehicleType: '小型轿车',
        brandNumber: `${car?.brandName ?? '大众'}牌SVW7167`,
        regDate: car?.licensedAt?.slice(0, 10) ?? '2020-05-12',
        address: '杭州市滨江区江南大道100号',
        engineNumber: car?.engineNumber || 'EA888123',
        regCertificateNum: '330012345678',
        displacement: marketId === 'f2f' ? '1.5T' : '',
        drivingLicenseJustPath: '/host/papers/driving-1.jpg',
        drivingLicenseBackPath: '/host/papers/driving-2.jpg',
        carCertificateOfRegistrationPath: pages(2),
        businessType: '本地过户',
        inventoryVehicles: '场内车',
        isIndicators: '0',
        indicatorsIndexCode: '',
        transactionPrice: 68_000,
        ...open,
        ...seed,
      }
      if (order.transactionStatus === '0') begin(order)
      return order
    })
  }),
)
