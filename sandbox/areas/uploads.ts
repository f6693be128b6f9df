import { getH5Sign } from '@/server/signs'

import { keep, keptName } from '../host'
import { portalBindings } from '../records/portal'
import { type Ask, open, refuse, serve } from '../serve'

const upload = ({ files }: Ask) => keep(files[0])

serve('/car', { 'POST uploadCar': upload, 'POST uploadPdf': upload })
serve('/upload', { 'POST multipartFile': upload })
serve('/customer', { 'POST uploadCustomer': upload })
serve('/mailtruck', { 'POST uploadConfig': upload })
serve('/app', { 'POST testingProcess/uploadCarBasicPhoto': upload, 'POST rating/uploadRating': upload })
serve('/invoicePreEntry', { 'POST upload': upload, 'POST uploadVideo': upload })
serve('/invoice', { 'POST uploadInspection': upload })
serve('/sys/user', { 'POST uploadHead': upload })
serve('/torvo', { 'POST uploadSign': upload })
serve('/merchant', { 'POST uploadMerchant': upload })
// The relay of the outside car portal takes a sign in place of a session. Some pages say who they are in the header.
const portalOf = ({ body, header }: Ask) => ({
  market: body.marketId ?? header('marketId'),
  dealer: body.dealerId ?? header('dealerId'),
  channel: body.type ?? header('type'),
})
serve('/autohome', {
  'POST uploadAutoHomeImg': open(
    (ask) => {
      const { market, dealer, channel } = portalOf(ask)
      const isKnown = portalBindings.rows.some(
        ({ dealerId, marketId, autoHomeTypeId }) =>
          dealerId === dealer && marketId === market && String(autoHomeTypeId) === channel,
      )
      // The page that knows one channel alone names none.
      return !channel || isKnown ? keptName(ask.files[0]) : refuse('之家账号与渠道不符')
    },
    (ask) => getH5Sign(portalOf(ask).market, portalOf(ask).dealer),
  ),
})
serve('/bank', { 'POST getMediaImages': ({ body }) => ({ media_id: `media${body.imageBase64String.length}` }) })
