import { accessKeySign } from '@/server/signs'

import { beginFaceCheck, endFaceCheck } from '../faceChecks'
import { type PreTransfer, preTransfers } from '../records/preTransfers'
import { open, refuse, serve, told } from '../serve'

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
    return { certifyId: beginFaceCheck(body.invoiceId) }
  }, signed),
  'POST faceVerifyMany': open(({ body }) => {
    const order = waiting(body.invoiceId)
    const seen = endFaceCheck(body.certifyId, body.invoiceId)
    if (seen === 'left') refuse('人脸认证未完成')
    order.orderStatus = seen === 'passed' ? '2' : '3'
    if (seen === 'failed') refuse('人脸认证未通过')
    return told('认证成功')
  }, signed),
})
