import { agencies, merchants } from '../records/merchants'
import { refuse, serve } from '../serve'

const known = (id: string | undefined) => merchants.find(id) ?? agencies.find(id) ?? refuse('验证码无效')
serve('/belmi', {
  'GET qrCode/:id/:kind': ({ params }) => void known(params.id),
  'GET getCode/:code': ({ params }) => void known(params.code),
})
