import { happening } from '../happenings'
import { balanceOf } from '../records/accounts'
import { companiesOf, type Dealer, dealers, newDealer } from '../records/dealers'
import { merchants } from '../records/merchants'
import { merchantSide, refuse, serve, told } from '../serve'

const named = ({ merchantName }: Dealer) => merchantName
const applied = () => dealers.rows.filter(({ auditStatus }) => auditStatus === '0')
happening('joinApproved', {
  title: '经销平台：通过加入申请',
  among: applied,
  text: named,
  act: (dealer) => void Object.assign(dealer, { auditStatus: '1', elecAccountStatus: '0' }),
})
happening('joinRejected', {
  title: '经销平台：驳回加入申请',
  among: applied,
  text: named,
  act: (dealer) => void Object.assign(dealer, { auditStatus: '2', auditRejectCause: '资料不完整' }),
})

serve('/broker', {
  'POST getJoinCompany': ({ user, body }) => {
    const merchant = merchants.find(user.merchantId)
    if (!merchantSide(user) || !merchant || merchant.merchantId !== body.merchantId) refuse('您没有权限进行此操作')
    const company = companiesOf(merchant.marketId).find(({ companyId }) => companyId === body.companyId)
    if (!company) refuse('经销公司不存在')
    const former = dealers.find(merchant.merchantId)
    if (former && former.auditStatus !== '2') refuse('您已申请加入，请勿重复申请')
    if (former) dealers.remove(former)
    const { companyId, companyName } = company
    dealers.add({ ...newDealer(merchant), companyId, companyName })
    return told('申请已提交')
  },
  'POST getJoinCompanyInfo': ({ user, body }) => {
    const dealer = dealers.find(body.merchantId) ?? refuse('未找到申请加入记录')
    const { id, auditStatus, merchantId, elecAccountStatus } = dealer
    // Who is not of the merchant learns that there is a membership, and nothing of its account.
    if (!merchantSide(user) || merchantId !== user.merchantId) return { id, auditStatus }
    const { password: _, wrong: __, registration: ___, ...told } = dealer
    const { free, waiting } = balanceOf(merchantId)
    return { ...told, elecAccountStatus: elecAccountStatus || null, balanceAmount: (free + waiting) / 100 }
  },
  'POST cancelRedDot': ({ user, body }) => {
    const dealer = dealers.find(user.merchantId)
    if (dealer?.id === body.id) dealer!.isRedDot = '0'
  },
  'POST getOnLineCompanyJoinByMerchantId': ({ body }) => {
    const dealer = dealers.find(body.merchantId)
    if (dealer?.auditStatus !== '1') return null
    // One merchant may buy on credit.
    const credit = {
      allocationAmountSum: 500_000,
      allocationSingleAmount: 20,
      allocationBalanceAmount: 150_000,
      interestRules: '1',
      interestMinDate: '30',
      merchantTypeId: '1',
    }
    return { joinId: dealer.id, ...(dealer.merchantName === '渤海名车' && credit) }
  },
})
