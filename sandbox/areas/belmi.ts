import dayjs from 'dayjs'

import { agencies, merchants } from '../records/merchants'
import { refuse, serve } from '../serve'
import { table } from '../tables'

const HOUR = 3_600_000
/** When each merchant and agency last had a code made. */
const codes = table('id', () =>
  [...merchants.rows.map(({ merchantId }) => merchantId), ...agencies.rows.map(({ agencyId }) => agencyId)].map(
    (id) => ({ id, made: Date.now() }),
  ),
)
const codeOf = (id: string | undefined) => codes.find(id) ?? refuse('验证码无效')

serve('/belmi', {
  'GET qrCode/:id/:kind': ({ user, params }) => {
    if (params.id !== (user.merchantId ?? user.agencyId)) refuse('您没有权限进行此操作')
    codeOf(params.id).made = Date.now()
  },
  'GET getCode/:code': ({ params }) => {
    if (dayjs().diff(codeOf(params.code).made) > HOUR) refuse('验证码已过期')
  },
})
