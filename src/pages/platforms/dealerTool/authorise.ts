import { getFengCheMerchant } from '@/api/merchant'
import { selectBossPhone } from '@/api/souche'
import { config } from '@/config'
import { loading, toast } from '@/frame'
import { askDealerTool, installed } from '@/phone/apps'
import { os } from '@/phone/device'
import { openLink } from '@/phone/links'
import { imgBaseUrl } from '@/pictures/pictures'
import { inWords } from '@/server/request'
import { me } from '@/session/me'
import { naviDafengCheApp } from '@/shared/outsideApps/outsideApps'

/** What the dealer tool answers to a request for authorisation. */
export interface ToolAnswer {
  /** 200, perhaps as text: the user has agreed. */
  code?: number | string
  message?: string
  data?: Partial<Record<'orgId' | 'roleCode' | 'shopCode' | 'shopName' | 'userId' | 'phone', string>> | null
}

const NAME = '澜驭'
const CHANNEL = 'LAN_YU'
const OWN = { package: 'com.lanyu.mm', scheme: 'vovazurevod' }

/** Asks the dealer tool on this phone. True on iOS, once the tool is open: its answer comes later, as a link. */
export async function requestAuthorisation(): Promise<ToolAnswer | boolean | undefined> {
  const appLogo = imgBaseUrl('/logo_lanyu80.png')
  if (os() === 'ios') {
    const query = `channel=${CHANNEL}&appLogo=${appLogo}&appName=${NAME}&cbScheme=${OWN.scheme}`
    return naviDafengCheApp(`mars://open/authlogin?${query}`)
  }
  const { isDebugDafengche, dafengcheAppPackageNameDebug, dafengcheAppPackageNameRelease } = config
  const packageName = isDebugDafengche ? dafengcheAppPackageNameDebug : dafengcheAppPackageNameRelease
  if (!(await installed({ package: packageName, scheme: 'mars://' })))
    return void (await openLink(config.dafengcheDownloadPage))
  const place = { packageName, scheme: 'mars', authority: 'open', path: 'authlogin' }
  const { code, msg } = await askDealerTool({
    ...place,
    appLogo,
    appName: NAME,
    channel: CHANNEL,
    package: OWN.package,
  }).catch((error: Error) => ({ code: -1, msg: error.message }))
  if (code !== 0) return void (msg && toast(msg))
  try {
    return JSON.parse(msg ?? '') as ToolAnswer
  } catch {
    return undefined
  }
}

/** Binds the account that was authorised. True when that is done. */
export async function bindAuthorised({ code, message, data }: ToolAnswer) {
  if (Number(code) !== 200) return void toast(message ?? '')
  loading()
  if (data?.roleCode !== 'boss') {
    // Only the owner of a shop may; the server knows whose phone that is.
    const reply = await selectBossPhone(data?.userId ?? '')
    return void (reply?.message && toast(reply.message))
  }
  const shop = {
    fengcheOrgId: data.orgId,
    fengcheRoleCode: data.roleCode,
    fengcheShopCode: data.shopCode,
    fengcheShopName: data.shopName,
    fengcheUserId: data.userId,
    fengcheMobile: data.phone,
    merchantId: me.merchantId,
    bindingSource: '0',
  } as const
  const reply = await inWords(() => getFengCheMerchant(shop))
  if (reply && reply.code !== 200) toast(reply.message)
  return reply?.code === 200
}
