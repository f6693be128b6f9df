import { accessKeySign } from '@/server/signs'

import { open, refuse, serve, told } from '../serve'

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
