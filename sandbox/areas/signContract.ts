import { happening } from '../happenings'
import { alter, save, seesDraft, startSigning } from '../records/invoiceEntry'
import { drafts, invoices, signings, signs } from '../records/invoices'
import { found, inScope, refuse, serve, told } from '../serve'

const TEMPLATES: Record<string, { id: string; templateName: string; remark: string; signatoryList: string[] }[]> = {
  caf: [{ id: 'caf-1', templateName: '二手车买卖合同', remark: '买卖双方签署', signatoryList: ['1', '2'] }],
  fb9: [
    { id: 'fb9-1', templateName: '二手车买卖合同', remark: '买卖双方签署', signatoryList: ['2', '1'] },
    { id: 'fb9-2', templateName: '卖方委托书', remark: '由卖方及其代办签署', signatoryList: ['1', '3'] },
    { id: 'fb9-3', templateName: '买方委托书', remark: '', signatoryList: ['2', '4'] },
  ],
}

serve('/signContract', {
  'POST remoteAuthorization': ({ body }) => TEMPLATES[body.marketId] ?? [],
  'POST selectIsExistDraftBoxsData': ({ user, body }) => {
    const isCar = (draft: { marketId?: string; vin?: string; currentPlateNumber?: string }) =>
      draft.marketId === body.marketId && draft.vin === body.vin && draft.currentPlateNumber === body.currentPlateNumber
    return { draftId: drafts.rows.find((draft) => isCar(draft) && seesDraft(user, draft))?.id ?? null }
  },
  'POST saveAuthInfo': (ask) => {
    const { invoiceData, invoiceId } = ask.body
    if (!ask.body.signatoryList?.length) refuse('请选择签署方')
    const invoice = !invoiceData
      ? found(invoices, ask, 'invoiceId')
      : invoiceId
        ? alter(ask, { ...invoiceData, invoiceId })
        : save(ask, invoiceData)
    startSigning(invoice, ask.body)
    return told('签约短信已发送')
  },
  'GET selectRemoteAuthInfo/:id': ({ user, params }) => {
    const invoice = invoices.rows.find(({ invoiceRemoteAuthId }) => invoiceRemoteAuthId === params.id)
    return (invoice && inScope(user, invoice) && signings.find(params.id)) || refuse('未查询到认证信息')
  },
})

const SIGNERS: Record<string, string> = { 1: '卖方', 2: '买方', 3: '卖方代办', 4: '买方代办' }
/** Each who has got his message and has not answered it. */
const among = () =>
  signings.rows.flatMap((signing) =>
    signing.invoiceRemoteAuthLists
      .filter(({ signResult }) => signResult === '2')
      .map(({ authType, smsPhone }) => ({ id: `${signing.id} ${authType}`, signing, authType, smsPhone })),
  )
type Signer = ReturnType<typeof among>[number]
const text = ({ authType, smsPhone }: Signer) => `${SIGNERS[authType]} ${smsPhone ?? ''}`
happening('invoiceSigned', {
  title: '开票签署方：完成签字认证',
  among,
  text,
  act: ({ signing, authType }: Signer) => signs(signing, authType, '0'),
})
happening('invoiceSigningFails', {
  title: '开票签署方：签字认证失败',
  among,
  text,
  act: ({ signing, authType }: Signer) => signs(signing, authType, '1'),
})
