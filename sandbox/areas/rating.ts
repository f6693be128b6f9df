import { merchants } from '../records/merchants'
import { serve } from '../serve'
import { own, pointsOf, standing } from './sysUser'
import { ofGrade } from './torvo'

serve('/app/rating', {
  'POST selectByMerchantId': ({ user }) => {
    const merchant = own(merchants.find(user.merchantId))
    const { grade, points } = standing(merchant, '0')
    return { gradeName: grade, ratingPoints: points ?? 0, availableIntegral: pointsOf(merchant) }
  },
  'POST findRankMonth': (ask) => ofGrade(ask, '0', ask.body.monthGrade),
  'POST findRank': (ask) => ofGrade(ask, '1', ask.body.quarterGrade),
})
