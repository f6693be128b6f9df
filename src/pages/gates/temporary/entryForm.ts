import type { MerchantOfMarket } from '@/api/merchant'
import type { FormRow } from '@/composables/formRows'
import { type Check, checksWhen, empty } from '@/composables/useForm'
import { config } from '@/config'
import { choose } from '@/frame'
import { me } from '@/session/me'
import { aboveMarkets, marketSide, merchantSide } from '@/session/power'

type Text = string | null
export type Owner = Record<'marketId' | 'marketName' | 'merchantId' | 'merchantName', Text>

/** Whose car the user enters before he has chosen anybody. */
export const ownOwner = (): Owner => ({
  marketId: aboveMarkets() ? null : me.marketId,
  marketName: aboveMarkets() ? null : me.marketName,
  merchantId: merchantSide() ? me.merchantId : null,
  merchantName: merchantSide() ? me.merchantName : null,
})

async function chooseOwner(): Promise<Owner | undefined> {
  const owner = aboveMarkets()
    ? await choose<MerchantOfMarket>('/pages/common/marketSelect/marketSelect', {
        gocheshang: true,
        allCheShang: 'false',
      })
    : await choose<MerchantOfMarket>('/pages/common/merchantSelect/merchantSelect', {
        marketId: me.marketId,
        marketName: me.marketName,
      })
  if (!owner) return
  const { marketId, marketName, merchantId, merchantName } = owner
  return { marketId, marketName: marketName ?? null, merchantId, merchantName }
}

const choosesMerchant = () => marketSide() || aboveMarkets()
/** `taken` may ask more before a new owner counts. */
export function ownerRows<T extends Owner>(
  taken: (owner: Owner) => Promise<Partial<T> | undefined> | Partial<T> = (owner) => owner as Partial<T>,
): FormRow<T>[] {
  const pick = async () => {
    const owner = await chooseOwner()
    return owner && (await taken(owner))
  }
  return [
    {
      kind: 'pick',
      label: '所属市场',
      key: 'marketName',
      hint: '请选择市场',
      shown: aboveMarkets,
      required: true,
      pick,
    },
    {
      kind: 'pick',
      label: '所属服务商',
      key: 'merchantName',
      hint: '请选择服务商',
      shown: choosesMerchant,
      required: true,
      pick,
    },
  ]
}
export const ownerChecks: Check<Owner>[] = [
  ...checksWhen<Owner>(aboveMarkets, [empty('marketName'), '请选择完善市场信息']),
  ...checksWhen<Owner>(choosesMerchant, [empty('merchantName'), '请选择完善服务商信息']),
]

export const photosRow = <T extends { imgUrl: Text }>(tips: string): FormRow<T> => ({
  kind: 'photos',
  label: '上传车辆图片',
  key: 'imgUrl',
  limit: 5,
  tips,
  required: true,
  hint: '上传图片',
  address: config.uploadCarImgAndSign,
})
