import { roleIn } from '../records/customers'
import { isColleague, users } from '../records/users'
import { serve } from '../serve'

/** A role that nobody has yet. */
const UNUSED = '市场财务'

serve('/sys/role', {
  // The bare list, without the usual envelope.
  'GET selectRoleByMarketUser/:market': ({ user, params: { market = '' } }) => {
    const names = new Map(
      users.rows
        .filter((other) => other.marketId === market && isColleague(user, other))
        .map(({ roleId, roleName }) => [roleIn(market, roleId), roleName]),
    )
    if (names.size) names.set(roleIn(market, UNUSED), UNUSED)
    return Response.json([...names].map(([roleId, roleName]) => ({ roleId, roleName })))
  },
})
