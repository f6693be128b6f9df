import { newId } from '../make'
import { type InvoiceTitle, invoiceTitles } from '../records/invoiceTitles'
import {
  agencySide,
  both,
  holds,
  inScope,
  merchantSide,
  one,
  paged,
  refuse,
  remove,
  serve,
  told,
  type Who,
} from '../serve'

/** Companies see their own, and those that belong to the market. */
const seen: Who = (user, title: InvoiceTitle) =>
  both(holds('invoiceAdmine'), inScope)(user, title) &&
  (!agencySide(user) || !title.merchantId) &&
  (!merchantSide(user) || !title.agencyId)

serve('/invoiceHead', {
  'POST upInvoiceCommonHead': ({ user, body }) => {
    const former = invoiceTitles.find(body.id)
    if (body.id && !(former && seen(user, former))) refuse('抬头不存在')
    if (!body.personalCompanyName || !body.personalCompanyCode) refuse('抬头信息不完整')
    const { merchantId = null, agencyId = null } = former ?? user
    const title = { ...body, merchantId, agencyId, id: former?.id ?? newId() } as InvoiceTitle
    if (!seen(user, title)) refuse('您无权在该市场保存抬头')
    if (former) Object.assign(former, title)
    else invoiceTitles.add(title)
    return told('保存成功')
  },
  'POST selectInvoiceCommonHeadByMany': paged(invoiceTitles, {
    seen,
    same: ['marketId', 'invoiceHeadType'],
    containing: ['personalCompanyName', 'personalCompanyCode'],
  }),
  'GET invoiceCommonHeadById/:id': one(invoiceTitles, { who: seen }),
  // Deletes it.
  'GET commonHeadById/:id': remove(invoiceTitles, { who: seen, message: '删除成功' }),
})
