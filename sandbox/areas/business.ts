import { serve } from '../serve'

serve('/business', {
  'POST getBusManagePeopleByMany': ({ user }) => ({ market: 1, merchan: 2 })[user.role as 'market'] ?? null,
})
