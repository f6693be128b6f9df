import { dealers } from '../records/dealers'
import { merchantSide, refuse, serve } from '../serve'

serve('/broker', {
  'POST getJoinCompanyInfo': ({ user, body }) => {
    const { password: _, available, waiting, ...dealer } = dealers.find(body.merchantId) ?? refuse('未找到申请加入记录')
    // Who is not of the merchant learns that there is a membership, and nothing of its account.
    if (!merchantSide(user) || dealer.merchantId !== user.merchantId)
      return { id: dealer.id, auditStatus: dealer.auditStatus }
    return { ...dealer, balanceAmount: (available + waiting) / 100 }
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
