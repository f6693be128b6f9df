import type { LinkRow } from '@/components/LinkRows.vue'
import Mobile from '~icons/ph/device-mobile-duotone'
import File from '~icons/ph/identification-card-duotone'
import Car from '~icons/ph/letter-circle-p-duotone'
import Pin from '~icons/ph/map-pin-duotone'
import Phone from '~icons/ph/phone-duotone'
import Shop from '~icons/ph/storefront-duotone'
import User from '~icons/ph/user-duotone'

import type { Own, Side } from './own'

export const TITLES: Record<Side, string> = {
  merchant: '店铺信息',
  agency: '店铺信息',
  market: '市场信息',
  group: '集团信息',
}

const KINDS = { shop: Shop, phone: Phone, place: Pin, user: User, mobile: Mobile, file: File, parking: Car }
const TONES = {
  shop: 'brand',
  phone: 'done',
  place: 'waiting',
  user: 'notice',
  mobile: 'done',
  file: 'violet',
  parking: 'notice',
} as const
type Line = [label: string, value: keyof Own | ((own: Own) => string), kind: keyof typeof KINDS]

const LINES: Record<Side, Line[]> = {
  merchant: [
    ['所属市场', 'marketName', 'shop'],
    ['店铺名称', 'merchantName', 'shop'],
    ['店铺电话', 'merchantPhone', 'phone'],
    ['店铺地址', 'merchantAddress', 'place'],
    ['注册地址', 'merchantRegister', 'place'],
    ['法人姓名', 'corporationName', 'user'],
    ['法人电话', 'corporationPhone', 'mobile'],
    ['营业执照号码', 'licenseCode', 'file'],
  ],
  group: [
    ['所属集团', 'cliqueName', 'shop'],
    ['负责人', 'cliqueLinkMan', 'shop'],
    ['负责人电话', 'cliqueLinkPhone', 'mobile'],
  ],
  market: [
    ['所属市场', 'marketName', 'shop'],
    ['服务电话', 'marketPhone', 'phone'],
    ['市场车位数', 'carNumber', 'parking'],
    ['所属地域', ({ province, city }) => `${province ?? ''} ${city ?? ''}`.trim(), 'place'],
    ['负责人', 'respoName', 'user'],
    ['负责人电话', 'respoPhone', 'mobile'],
  ],
  agency: [
    ['所属市场', 'marketName', 'shop'],
    ['公司名称', 'agencyName', 'shop'],
    ['公司电话', 'agencyPhone', 'phone'],
    ['公司地址', 'agencyAddress', 'place'],
    ['负责人', 'agencyLinkMan', 'user'],
    ['负责人电话', 'agencyLinkPhone', 'mobile'],
  ],
}

/** The master data of a merchant, agency, market or group as lines. */
export const shopLines = (side: Side, own: Own): LinkRow[] =>
  LINES[side].map(([label, value, kind]) => ({
    label,
    value: typeof value === 'function' ? value(own) : (own[value] as string | number | null),
    icon: KINDS[kind],
    tone: TONES[kind],
  }))
