import dayjs from 'dayjs'

import type { Customer as Served, FollowUp } from '@/api/customers'

import { dayAgo, daysAgo, dice, hexId, TIME } from '../make'
import { table } from '../tables'
import { knownBrands, stylesOf } from './brands'
import { markets } from './markets'
import { contractAreas, merchantsOf } from './merchants'
import { type User, users } from './users'

export type CustomerKind = 'buy' | 'sell' | 'rent'

export interface Customer extends Served {
  /** "0" kept by the market's side, "1" by a merchant or another role. */
  customerType: string
  createById: string
  updateTime: string
  followLogArr: FollowUp[]
  followUpNumber: number
}

/** Roles are those of a market, so that a group's people can tell them apart. */
export const roleIn = (marketId: unknown, roleId: string) => hexId('role of market', String(marketId), roleId)

const NAMES =
  '陈伟 刘芳 黄晓东 吴丽 徐强 孙悦 胡斌 朱琳 高翔 林娜 何俊 郭敏 马超 罗静 梁宏 宋佳 郑凯 谢婷 韩磊 唐颖'.split(' ')
const WORDS = [
  '想要省油的家用车，预算可以再谈',
  '周末带家人来试驾',
  '已发三台车的检测报告，等回复',
  '觉得价格偏高，再对比一下',
  '贷款资料准备中，月底前定',
]
const AGES = ['1年内', '1-3年', '3-5年', '5-8年', '8-10年']
const PICTURES = [0, 1, 2, 3, 4].map((view) => `/host/cars/other-${view + 1}.jpg`)

interface Place {
  marketId: string
  merchantId?: string
  merchantName?: string
  owner: User
}

function maker(kind: CustomerKind) {
  const chance = dice(`customers ${kind}`)
  const cars = () => {
    const brand = chance.pick(knownBrands)
    const series = chance.pick(brand.series)
    return { brandName: brand.brandName, seriesName: series.sname, styleName: stylesOf(series)[0]?.name ?? null }
  }
  const wishes: Record<CustomerKind, (index: number, place: Place) => Partial<Customer>> = {
    buy: (index) => ({
      budgetMinPrice: 5 + (index % 6),
      budgetMaxPrice: 12 + (index % 9),
      intendedSeries: [cars(), cars()]
        .slice(0, index % 3)
        .map(({ seriesName }) => seriesName)
        .join(),
      vehicleAge: AGES[index % 5]!,
      intendedBodyType: 'SUV,中型⻋',
      buyCarMethod: String(index % 2),
      ...Object.fromEntries(
        ['sell', 'insure', 'inspect', 'insurance', 'maintain', 'transfer'].map((name) => [`${name}CarDemand`, '0']),
      ),
    }),
    sell: () => ({
      ...cars(),
      mileage: String(chance.number(1, 15, 1)),
      licensedAt: dayAgo(chance.number(400, 3000)),
      exteriorColorName: chance.pick(['黑色', '白色', '银灰色']),
      desireMinPrice: chance.number(4, 9),
      desireMaxPrice: chance.number(10, 18),
    }),
    rent: (index, { marketId }) => ({
      merchantName: `${chance.pick(['远航', '凯旋', '顺风', '吉星'])}名车`,
      customerPosition: '店长',
      contactAddress: '滨江区江南大道188号',
      customerArea: String(80 + index * 10),
      customerPrice: String(6000 + index * 500),
      // As entered, and as an edit leaves it.
      expirationTime: dayjs()
        .add(index + 1, 'month')
        .format(index % 2 ? 'YYYY-MM' : 'YYYY-MM-DD'),
      areaParkArr: areasOf(marketId)
        .slice(0, index % 3)
        .map((area, place) => ({ ...area, parkNumber: String(3 + place), name: `${area.areaName}${3 + place}个` })),
    }),
  }

  return (index: number, place: Place, own: Partial<Customer> = {}): Customer => {
    const { owner, marketId, merchantId = '', merchantName = '' } = place
    const logs = own.followUpNumber ?? index % 4
    const followLogArr = Array.from({ length: logs }, (_, turn) => ({
      customerStatus: turn ? '1' : String(1 + (index % 4)),
      communicationMethod: String((index + turn) % 4),
      followUpContent: WORDS[(index + turn) % WORDS.length]!,
      followUpTime: turn ? null : dayAgo(-(index % 6)),
      createBy: owner.realName,
      createTime: daysAgo(turn * 3 + 1, 9 + (index % 8)),
    }))
    const createTime = own.createTime ?? daysAgo(logs * 3 + 1 + Math.floor(index / 3), 9 + (index % 9), index)
    const latest = followLogArr[0]
    return {
      id: hexId('customer', kind, marketId, merchantId, index),
      marketId,
      marketName: markets.find(marketId)!.marketName,
      merchantId,
      merchantName,
      roleId: owner.roleId,
      userId: owner.userId,
      customerType: merchantId ? '1' : '0',
      customerName: `${NAMES[(index * 7) % NAMES.length]}`,
      customerGender: String(index % 2),
      customerPhone: `1386700${String(1000 + index * 13 + kind.length).slice(-4)}`,
      wechatNumber: index % 3 ? `wx${index}88` : '',
      customerSource: index % 7,
      intendedGrade: index % 5,
      customerStatus: latest?.customerStatus ?? '0',
      communicationMethod: latest?.communicationMethod ?? String(index % 4),
      followUpContent: latest?.followUpContent ?? (index % 2 ? '初次到店，先了解行情' : null),
      followUpTime: latest?.followUpTime ?? null,
      imgUrl: '',
      followUpNumber: logs,
      followLogArr,
      createBy: owner.realName,
      createById: owner.userId,
      createTime,
      updateTime: latest?.createTime ?? createTime,
      ...wishes[kind](index, place),
      ...own,
    }
  }
}

export const areasOf = (marketId: unknown) =>
  [...new Map(contractAreas.rows.map((area) => [`${area.marketId} ${area.areaName}`, area])).values()]
    .filter((area) => area.marketId === marketId)
    .map(({ areaId, areaName }) => ({ areaId, areaName }))

const accountOf = (username: string) => users.rows.find((user) => user.username === username)!
const placesOf = () => {
  const [first] = merchantsOf('671')
  return {
    market: { marketId: '671', owner: accountOf('marketstaff') },
    merchant: { ...first!, owner: accountOf('merchan') },
    other: { marketId: 'fb9', owner: accountOf('marketfb9') },
  }
}

const ofCar = { brandName: '宝马', seriesName: '宝马3系', styleName: '2021款 325i M运动套装' }
const ALL_DEMANDS: Partial<Customer> = {
  sellCarDemand: '1',
  csSellCarDemand: { ...ofCar, mileage: '5.2', licensedAt: '2021-06-01', exteriorColorName: '白色', remarks: '置换' },
  insureCarDemand: '1',
  csInsureCarDemand: {
    ...ofCar,
    insuranceAmount: '4200',
    insuranceExpirationDate: dayAgo(-40),
    insuranceServiceCharge: '100',
    remarks: '',
  },
  inspectCarDemand: '1',
  csInspectCarDemand: {
    ...ofCar,
    remarks: '',
    licensedAt: '2021-06-01',
    vin: 'LBV8A1409MMA12345',
    inspectionDate: dayAgo(-20),
  },
  insuranceCarDemand: '1',
  csInsuranceCarDemand: {
    ...ofCar,
    remarks: '',
    extensionStartDate: dayAgo(-5),
    extensionType: '发动机变速箱',
    extensionCost: '2600',
  },
  maintainCarDemand: '1',
  csMaintainCarDemand: {
    ...ofCar,
    remarks: '',
    maintenanceTime: dayAgo(-9),
    maintenanceKilometer: '52000',
    maintenanceCosts: '980',
    maintenanceServiceCosts: '50',
  },
  transferCarDemand: '1',
  csTransferCarDemand: { ...ofCar, remarks: '', transferCosts: '500', transferServiceCosts: '200' },
}

/** What the forms and lists have trouble with. */
const BUYERS: Partial<Customer>[] = [
  { customerName: '周全', ...ALL_DEMANDS, imgUrl: PICTURES.join(), followUpNumber: 8 },
  { customerName: '陈晨', createTime: dayjs().startOf('day').format(TIME), followUpNumber: 0 },
  { customerName: '杨帆', createTime: dayjs().startOf('day').subtract(1, 'minute').format(TIME), followUpNumber: 0 },
  { customerName: '冯雪', customerPhone: '' },
  { customerName: '沈力', intendedSeries: '朗逸', vehicleAge: '不限', intendedBodyType: '跑⻋' },
]

export const customers = {
  buy: table<Customer>('id', () => {
    const make = maker('buy')
    const { market, merchant, other } = placesOf()
    return [
      ...Array.from({ length: 40 }, (_, index) => make(index, market, BUYERS[index])),
      ...Array.from({ length: 5 }, (_, index) => make(index + 40, merchant)),
      // Pushed by the market.
      ...Array.from({ length: 2 }, (_, index) => make(index + 45, merchant, { customerType: '0' })),
      ...Array.from({ length: 3 }, (_, index) => make(index, other)),
    ]
  }),
  sell: table<Customer>('id', () => {
    const make = maker('sell')
    const { market, merchant, other } = placesOf()
    return [
      make(0, market, { seriesName: '', styleName: '', mileage: '', licensedAt: '', exteriorColorName: '' }),
      ...Array.from({ length: 17 }, (_, index) => make(index + 1, market)),
      ...Array.from({ length: 3 }, (_, index) => make(index + 20, merchant)),
      make(0, other),
    ]
  }),
  rent: table<Customer>('id', () => {
    const make = maker('rent')
    const { market } = placesOf()
    return Array.from({ length: 6 }, (_, index) => make(index, market))
  }),
}
