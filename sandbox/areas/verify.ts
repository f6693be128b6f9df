import { accessKeySign } from '@/server/signs'

import { happening } from '../happenings'
import { newId } from '../make'
import { type PreTransfer, preTransfers } from '../records/preTransfers'
import { open, refuse, serve, told } from '../serve'
import { table } from '../tables'

/** A live face check that was begun for an order. */
interface Face {
  certifyId: string
  invoiceId: string
}
const faces = table<Face>('certifyId', () => [])
const isWaiting = ({ transactionStatus, orderStatus }: PreTransfer) => transactionStatus === '1' && orderStatus === '1'
const waiting = (id: unknown) => {
  const order = preTransfers.find(id) ?? refuse('订单不存在')
  return isWaiting(order) ? order : refuse('订单不能进行人脸认证')
}

const signed = () => accessKeySign()
serve('/verify', {
  'POST faceVerify': open(({ body }) => {
    const { oldMasterName, oldMasterIdNum } = waiting(body.invoiceId)
    if (!body.certName || body.certName !== oldMasterName || body.certNo !== oldMasterIdNum)
      refuse('姓名与身份证号不一致')
    return { certifyId: faces.add({ certifyId: newId(), invoiceId: body.invoiceId }).certifyId }
  }, signed),
  'POST faceVerifyMany': open(({ body }) => {
    const face = faces.find(body.certifyId)
    if (!face || face.invoiceId !== body.invoiceId) refuse('人脸认证未通过')
    const order = waiting(body.invoiceId)
    faces.remove(face!)
    order.orderStatus = order.faceFails ? '3' : '2'
    if (order.faceFails) refuse('人脸认证未通过')
    return told('认证成功')
  }, signed),
})
happening('faceFails', {
  title: '人脸认证：不是卖方本人',
  among: () => preTransfers.rows.filter(isWaiting),
  text: ({ currentPlateNumber, oldMasterName }) => `${currentPlateNumber} ${oldMasterName}`,
  act: (order) => void (order.faceFails = true),
})
