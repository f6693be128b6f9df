import { happening } from '../happenings'
import { collect, type Collection, collections } from '../records/deals'
import { one, paged, serve } from '../serve'

const waiting = () => collections.rows.filter(({ status }) => ['applied', 'processing'].includes(status))
const text = ({ amount, recvBankAcctName }: Collection) => `${amount / 100}元 ${recvBankAcctName}`
happening('collectionPaid', { title: '买方付清收款单', among: waiting, text, act: collect })
happening('collectionFails', {
  title: '收款单失效',
  among: waiting,
  text,
  act: (collection: Collection) => void (collection.status = 'failed'),
})
happening('refundArrives', {
  title: '退款到买方账户',
  among: () => collections.rows.filter(({ status }) => status === 'refunding'),
  text,
  act: (collection: Collection) => void (collection.status = 'refunded'),
})
happening('refundWillFail', {
  title: '该笔收款退款时失败',
  among: () => collections.rows.filter(({ status }) => status === 'succeeded'),
  text,
  act: (collection: Collection) => void (collection.refundFails = true),
})

serve('/payCar', {
  'POST getPayCarByMany': paged(collections, {
    same: ['orderId'],
    order: () => (a: Collection, b: Collection) => b.createdAt.localeCompare(a.createdAt),
  }),
  'POST getPayCarById': one(collections),
})
