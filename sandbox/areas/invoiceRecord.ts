import { hexId } from '../make'
import { markets } from '../records/markets'
import { agencies, merchants, merchantsOf } from '../records/merchants'
import { inScope, refuse, serve } from '../serve'

serve('/invoiceRecord', {
  'GET getRole/:marketId': ({ params }) =>
    markets.find(params.marketId)
      ? [
          { roleId: hexId('role', 'merchan'), deptName: '车商角色' },
          { roleId: hexId('role', 'agency'), deptName: '代办角色' },
        ]
      : refuse('市场不存在'),
  'POST selectAll': ({ user, body }) => {
    const { marketId, merchantId, agencyId } = body
    const owner = merchants.find(merchantId) ?? agencies.find(agencyId)
    if (!owner || !inScope(user, { marketId, merchantId, agencyId })) return []
    const record = (recordName: string, isEnterprise: string, idcNumber: string, phone: string) => ({
      recordId: hexId('record', merchantId ?? agencyId, recordName),
      recordName,
      isEnterprise,
      idcNumber,
      address: '浙江省杭州市滨江区长河街道滨安路650号',
      phone,
      ...(isEnterprise === '1'
        ? {
            idCardPortraitPath: '/host/papers/idcard-record.jpg',
            idCardNationalPath: '/host/papers/idcard-back.jpg',
            idCardHeadPortraitPath: '/host/people/record.jpg',
            idCardInfoPath: '/host/papers/record.pdf',
          }
        : { businessLicensePath: '/host/papers/licence-record.jpg' }),
    })
    return [
      record('金晓东', '1', '330104198809150014', '13588120011'),
      record('杭州远航汽车销售有限公司', '2', '91330108MA2CC7X042', '13588120012'),
      record('滨江区阿东汽车服务部', '3', '92330108MA2GM3L25E', '13588120013'),
    ]
  },
})

/** By the place of the merchant in his market; agencies get both. */
const DISCOUNTS = [[30, 50], [null, 20], [15, null], []] as const
serve('/invoiceRecordDiscount', {
  'POST calculateFare': ({ body }) => {
    const index = merchantsOf(body.marketId).findIndex(({ merchantId }) => merchantId === body.subCompanyId)
    const [minRecordPrice = null, minInvoicePrice = null] = DISCOUNTS[Math.max(0, index)] ?? []
    return { minRecordPrice, minInvoicePrice }
  },
})
serve('/agency', {
  'GET selectAllByMarketId/:marketId': ({ params }) =>
    agencies.rows
      .filter(({ marketId }) => marketId === params.marketId)
      .map(({ agencyId, agencyName }) => ({ agencyId, agencyName })),
})

/** The offices of each market; "*" marks those that are mostly meant. */
const OFFICES: Record<string, string> = {
  671: '杭州市车管所* 萧山车管分所 余杭车管分所',
  caf: '宁波市车管所',
  f2f: '合肥市车管所* 肥西车管分所*',
  '9b8': '成都市车管所* 双流车管分所',
  '09b': '北京市车管所*',
}
serve('/dmvList', {
  'POST getDmvList': ({ body }) =>
    (OFFICES[body.marketId]?.split(' ') ?? []).map((office) => ({
      name: office.replace('*', ''),
      isDefault: office.endsWith('*') ? '1' : '0',
    })),
})
