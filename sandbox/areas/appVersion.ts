import { serve } from '../serve'

serve('/appVersion', {
  // An update is offered only when the panel or a test asks for it.
  'POST selectAppVersionByAppId': ({ body }) => ({
    status: '0',
    version: body.version,
    note: '已是最新版本',
    urlAndroid: '/host/app/update.apk',
    wgtUrl: '',
  }),
})
