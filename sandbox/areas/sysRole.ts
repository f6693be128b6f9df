import { rolesFor } from '../records/staff'
import { serve } from '../serve'

serve('/sys/role', {
  // The bare list, without the usual envelope.
  'GET selectRoleByMarketUser/:market': ({ user, params: { market = '' } }) =>
    Response.json(rolesFor(user, market).map(({ code: _, ownId: __, ...role }) => role)),
})
