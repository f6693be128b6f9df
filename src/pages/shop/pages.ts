import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/common/carMoreInfo/carMoreInfo': { title: '车辆详情', load: () => import('./car/CarMoreInfo.vue') },
  '/pages/common/carDeepInfo/carDeepInfo': { title: '车辆详情', load: () => import('./car/CarDeepInfo.vue') },
  '/pages/common/carShareInfo/carShareInfo': {
    title: '车辆详情',
    bar: 'own',
    load: () => import('./car/CarShareInfo.vue'),
  },
  '/pages/common/carInfo/carInfo': { title: '车辆详情', load: () => import('./car/CarInfo.vue') },
  '/pages/goodCar/carList/carList': { title: '特价好车', load: () => import('./bargains/BargainList.vue') },
  '/pages/goodCar/carInfo/carInfo': {
    title: '好车详情',
    buttons: [{ icon: 'share' }],
    load: () => import('./bargains/BargainInfo.vue'),
  },
  '/pages/goodCar/newCarInfo/newCarInfo': { title: '最新车源详情', load: () => import('./bargains/NewCarInfo.vue') },
  '/pages/microShop/shopHome/shopHome': { bar: 'own', pullDown: true, load: () => import('./front/ShopHome.vue') },
  '/pages/microShop/shopCarList/shopCarList': { bar: 'own', pullDown: true, load: () => import('./cars/ShopCars.vue') },
  '/pages/microShop/shopServe/shopServe': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/ShopServices.vue'),
  },
  '/pages/microShop/shopServe/neilian': { load: () => import('./services/ServicePage.vue') },
  '/pages/microShop/shopAbout/shopAbout': { bar: 'own', load: () => import('./me/About.vue') },
  '/pages/microShop/seckillCar/seckillCar': { bar: 'own', pullDown: true, load: () => import('./cars/SaleList.vue') },
  '/pages/microShop/system/systemsettings': { title: '系统设置', load: () => import('./me/ShopSettings.vue') },
  '/pages/microShop/myrights/myrights': { title: '我的权益', bar: 'own', load: () => import('./me/Rights.vue') },
  '/pages/microShop/certification/submitCertification': {
    title: '提交认证',
    load: () => import('./me/Certification.vue'),
  },
  '/pages/microShop/certification/certificationSuccess': {
    title: '提交认证成功',
    bar: 'own',
    load: () => import('./me/CertificationDone.vue'),
  },
  '/pages/microShop/certification/myCertification': {
    title: '我的认证',
    load: () => import('./me/MyCertification.vue'),
  },
  '/pages/microShop/cardRoll/cardRollList': {
    title: '我的卡卷',
    pullDown: true,
    load: () => import('./me/Coupons.vue'),
  },
  '/pages/microShop/cardRoll/cardRollInfo': {
    title: '卡卷详情',
    bar: 'own',
    load: () => import('./me/CouponInfo.vue'),
  },
  '/pages/microShop/addWisdow/addWisdow': { bar: 'own', text: 'white', load: () => import('./services/ClueForm.vue') },
  '/pages/microShop/serviceContent/preCommission': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/BookingForm.vue'),
  },
  '/pages/microShop/serviceContent/preTest': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/BookingForm.vue'),
  },
  '/pages/microShop/serviceContent/preTransfer': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/BookingForm.vue'),
  },
  '/pages/microShop/serviceContent/visitEvalue': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/BookingForm.vue'),
  },
  '/pages/microShop/addEvaluation/addEvaluation': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/Valuation.vue'),
  },
  '/pages/microShop/shupScreenPage/shupScreenPage': { title: '更多筛选', load: () => import('./cars/MoreFilters.vue') },
  '/pages/microShop/searchPage/searchPage': {
    search: { placeholder: '搜索品牌/车系/车型' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('./cars/CarSearch.vue'),
  },
  '/pages/microShop/printPage/wdQrCode/wdQrCode': {
    bar: 'own',
    text: 'white',
    load: () => import('./marketing/ShopCode.vue'),
  },
  '/pages/microShop/printPage/wdPosterList/wdPosterList': {
    title: '微店海报',
    load: () => import('./marketing/PosterList.vue'),
  },
  '/pages/microShop/printPage/wdPosterInfo/wdPosterInfo': {
    bar: 'own',
    text: 'white',
    load: () => import('./marketing/PosterInfo.vue'),
  },
  '/pages/microShop/shopCarInfo/shopCarInfo': {
    bar: 'own',
    text: 'white',
    load: () => import('./cars/ShopCarInfo.vue'),
  },
  '/pages/microShop/printPage/marketingArtifactList/marketingArtifactList': {
    title: '营销神器',
    load: () => import('./marketing/TemplateList.vue'),
  },
  '/pages/microShop/printPage/marketingArtifactInfo/marketingArtifactInfo': {
    title: '营销模板详情',
    load: () => import('./marketing/TemplateEditor.vue'),
  },
  '/pages/microShop/visitGuest/visitLog/visitLog': {
    title: '潜客记录',
    pullDown: true,
    load: () => import('./visits/VisitLog.vue'),
  },
  '/pages/microShop/visitGuest/visitCenter/visitCenter': {
    title: '潜客中心',
    pullDown: true,
    load: () => import('./visits/VisitCenter.vue'),
  },
  '/pages/microShop/visitGuest/visitGuestInfo/visitGuestInfo': {
    title: '潜客详情',
    load: () => import('./visits/Guest.vue'),
  },
  '/pages/microShop/visitGuest/visitShareInfo/visitShareInfo': {
    title: '分享详情',
    load: () => import('./visits/ShareInfo.vue'),
  },
  '/pages/microShop/addEvaluation/evaluationDone': {
    bar: 'own',
    text: 'white',
    load: () => import('./services/ValuationResult.vue'),
  },
  '/pages/microShop/businessCard/cardIndex/cardIndex': {
    title: '我的名片',
    buttons: [{ text: '编辑', color: 'var(--brand-text)' }],
    load: () => import('./marketing/BusinessCard.vue'),
  },
  '/pages/microShop/businessCard/updateCarId/updateCarId': {
    title: '编辑名片',
    load: () => import('./marketing/EditCard.vue'),
  },
  '/pages/thirdSquare/tinyShop/carList/carList': {
    title: '微店',
    buttons: [{ icon: 'share' }],
    load: () => import('./square/TinyShop.vue'),
  },
  '/pages/thirdSquare/allNetwork/carList/carList': {
    title: '全网车源',
    pullDown: true,
    buttons: [{ icon: 'share' }],
    load: () => import('./square/AllNetwork.vue'),
  },
  '/pages/thirdSquare/marketVehicleSource/carList/carList': {
    title: '市场车源',
    bar: 'own',
    pullDown: true,
    load: () => import('./square/MarketSource.vue'),
  },
  '/pages/thirdSquare/tinyShop/shareCars/shareCars': {
    title: '选择车辆',
    load: () => import('./square/ShareCars.vue'),
  },
  '/pages/thirdSquare/tinyShop/shareCar/shareCar': {
    title: '选择皮肤',
    buttons: [{ text: '生成' }],
    load: () => import('./posters/ShareCar.vue'),
  },
} satisfies AreaPages
