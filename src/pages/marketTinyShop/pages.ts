import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/marketTinyShop/index/index': { title: '市场微店', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/carList/carList': { title: '市场车源', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/increment/increment': { title: '增值服务', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/sellCar/addWisdom/addWisdom': { title: '我要卖车', buttons: [{ icon: 'share' }] },
  '/pages/marketTinyShop/sellCar/addWisdomSuccess/addWisdomSuccess': { title: '提交成功' },
  '/pages/marketTinyShop/aboutMarket/aboutMarket': { title: '关于我们' },
  '/pages/marketTinyShop/evaluation/addEvaluation/addEvaluation': { title: '卖车估价' },
  '/pages/marketTinyShop/evaluation/evaluationInfo/evaluationInfo': { title: '估价详情' },
} satisfies AreaPages
