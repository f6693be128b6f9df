import { getH5Sign } from '@/server/signs'

import { keep, keptName } from '../host'
import { type Ask, open, serve } from '../serve'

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
// The relay of the outside car portal takes a sign in place of a session.
serve('/autohome', {
  'POST uploadAutoHomeImg': open(
    ({ files }) => keptName(files[0]),
    ({ body }) => getH5Sign(body.marketId, body.dealerId),
  ),
})
serve('/bank', { 'POST getMediaImages': ({ body }) => ({ media_id: `media${body.imageBase64String.length}` }) })
