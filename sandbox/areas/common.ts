import { accessKeySign } from '@/server/signs'

import { serviceOf } from '../records/markets'
import { agencies, merchants } from '../records/merchants'
import { administrators, open, refuse, serve, told } from '../serve'

serve('/appVersion', {
  // An update is offered only when the panel or a test asks for it.
  'POST selectAppVersionByAppId': ({ body }) => ({
    status: '0',
    version: body.version,
    note: '已是最新版本',
    urlAndroid: '/host/app/update.apk',
    wgtUrl: '',
  }),
})

serve('/business', {
  'POST getBusManagePeopleByMany': ({ user }) => ({ market: 1, merchan: 2 })[user.role as 'market'] ?? null,
})

serve('/sys/user', {
  'GET getMemberUserByMerchantId/:id': ({ params }) => {
    const merchant = merchants.find(params.id)
    if (!merchant) return []
    const { isMarketMember, isMerchantMember } = serviceOf(merchant.marketId)
    return [{ isMarketMember, isMerchantMember }]
  },
})

const known = (id: string | undefined) => merchants.find(id) ?? agencies.find(id) ?? refuse('验证码无效')
serve('/belmi', {
  'GET qrCode/:id/:kind': ({ params }) => void known(params.id),
  'GET getCode/:code': ({ params }) => void known(params.code),
})

const faces = new Map<string, string>()
const signed = () => accessKeySign()
serve('/verify', {
  'POST faceVerify': open(({ body }) => {
    if (!body.certName || !body.certNo) refuse('请填写姓名与身份证号')
    const certifyId = `face-${faces.size + 1}`
    faces.set(certifyId, body.invoiceId)
    return { certifyId }
  }, signed),
  'POST faceVerifyMany': open(
    ({ body }) => (faces.get(body.certifyId) === body.invoiceId ? told('认证成功') : refuse('人脸认证未通过')),
    signed,
  ),
})

const BANKS = ['中国工商银行', '中国建设银行', '中国农业银行', '中国银行', '招商银行', '杭州银行']
serve('/bank', {
  'POST selectOpeningBankByBankName': ({ body }) =>
    BANKS.flatMap((bank, index) =>
      ['杭州滨江支行', '杭州西湖支行'].map((branch, place) => ({
        bankCode: `1023310${index}${place}0012`,
        bankName: `${bank}股份有限公司${branch}`,
      })),
    ).filter(({ bankName }) => bankName.includes(body.bankName ?? '')),
})

serve('/getui', {
  'POST sendSingleById': ({ user }) => (administrators(user) ? told('推送成功') : refuse('您没有权限进行此操作')),
})
