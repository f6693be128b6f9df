import { merchants } from '../records/merchants'
import { refuse, serve } from '../serve'

serve('/broker', {
  'POST getJoinCompanyInfo': (ask) => {
    const merchant = merchants.find(ask.body.merchantId)
    if (!merchant || merchant.merchantId !== merchants.rows[0]?.merchantId) refuse('未找到申请加入记录')
    return {
      id: 'join-1',
      companyId: 'company-671',
      companyName: '钱江二手车经销有限公司',
      merchantName: merchant.merchantName,
      auditStatus: '1',
      auditRejectCause: null,
      elecAccountStatus: '1',
      balanceAcctId: '6710000188',
      bankBookId: 'book-1',
      isPassword: '0',
      isRedDot: '0',
      regType: '1',
      subjectType: '1',
      accountType: '1',
    }
  },
})
