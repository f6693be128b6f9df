import { serve } from '../serve'

const banner = (name: string, jumpType: string, jumpUrl: string, appletId = '') => ({
  imgUrl: `/host/adverts/${name}.svg`,
  jumpType,
  jumpUrl,
  appletId,
})
serve('/advert', {
  'POST unAdvertByMany': () => [
    banner('wholesale', '1', '/pages/carWholesale/whoLesaleList/whoLesaleList'),
    banner('report', '0', 'https://report.example.com/'),
    banner('finance', '2', 'pages/index/index?aname=安信金融', 'gh_finance'),
  ],
})
