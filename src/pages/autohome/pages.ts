import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/autohome/autohomeListPage': { title: '之家同步', pullDown: true },
  '/pages/autohome/autohomeBindAccountPage': { title: '绑定账号', bar: 'own' },
  '/pages/autohome/autohomeMarketBindMerchantPage': { title: '绑定账号', bar: 'own' },
  '/pages/autohome/autohomeBindSuccessPage': { title: '绑定成功', bar: 'own' },
  '/pages/autohome/autohomeMerchantInfoPage': { title: '绑定详情', bar: 'own' },
  '/pages/autohome/autohomeCreateSalesRepPage': { title: '创建销售代表', bar: 'own' },
  '/pages/autohome/autohomeMerchantFirstBindPage': { title: '绑定车智赢+' },
  '/pages/autohome/autohomeChooseCarPage': {},
  '/pages/autohome/autohomeChooseChannelPage': {},
  '/pages/autohome/autohomeCompleteImgsPage': {},
  '/pages/autohome/autohomeInfo': {},
  '/pages/autohome/autohomeListCarMarketPage': {},
  '/pages/autohome/autohomeListCarMerchantPage': {},
  '/pages/autohome/autohomeMerchantsListPage': {},
  '/pages/autohome/ver2/autohomeMainPage': {},
} satisfies AreaPages
