import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/autohome/autohomeListPage': { title: '之家同步', pullDown: true },
  '/pages/autohome/autohomeBindAccountPage': { title: '绑定账号', bar: 'own' },
  '/pages/autohome/autohomeMarketBindMerchantPage': { title: '绑定账号', bar: 'own' },
  '/pages/autohome/autohomeBindSuccessPage': { title: '绑定成功', bar: 'own' },
  '/pages/autohome/autohomeMerchantInfoPage': { title: '绑定详情', bar: 'own' },
  '/pages/autohome/autohomeCreateSalesRepPage': { title: '创建销售代表', bar: 'own' },
  '/pages/autohome/autohomeMerchantFirstBindPage': { title: '绑定车智赢+' },
  '/pages/autohome/autohomeChooseCarPage': { title: '选择车辆' },
  '/pages/autohome/autohomeChooseChannelPage': { title: '选择渠道' },
  '/pages/autohome/autohomeCompleteImgsPage': { title: '完善车辆信息' },
  '/pages/autohome/autohomeInfo': { title: '车辆详情' },
  '/pages/autohome/autohomeListCarMarketPage': { title: '之家车辆' },
  '/pages/autohome/autohomeListCarMerchantPage': { title: '之家车辆' },
  '/pages/autohome/autohomeMerchantsListPage': { title: '绑定商户' },
  '/pages/autohome/ver2/autohomeMainPage': { title: '绑定账号' },
} satisfies AreaPages
