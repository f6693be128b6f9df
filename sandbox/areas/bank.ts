import { serve } from '../serve'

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
