import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/common/marketSelect/marketSelect': {
    search: { placeholder: '请输入车市名称' },
    load: () => import('./marketSelect/MarketSelect.vue'),
  },
  '/pages/common/merchantSelect/merchantSelect': {
    search: { placeholder: '请输入车商名称' },
    load: () => import('./merchantSelect/MerchantSelect.vue'),
  },
  '/pages/common/carBrand/carBrand': { title: '品牌车型', load: () => import('./carBrand/CarBrand.vue') },
  '/pages/common/qrCode/qrCode': { title: '二维码信息', load: () => import('./qrCode/QrCode.vue') },
  '/pages/common/carMoreInfo/carMoreInfo': { title: '车辆详情', load: () => import('./carMoreInfo/CarMoreInfo.vue') },
  '/pages/common/carDeepInfo/carDeepInfo': { title: '车辆详情', load: () => import('./carDeepInfo/CarDeepInfo.vue') },
  '/pages/common/carShareInfo/carShareInfo': {
    title: '车辆详情',
    bar: 'transparent',
    buttons: [{ icon: 'share' }],
    load: () => import('./carShareInfo/CarShareInfo.vue'),
  },
  '/pages/common/carInfo/carInfo': { title: '车辆详情', load: () => import('./carInfo/CarInfo.vue') },
  '/pages/common/brandModel/brandModel': { title: '品牌车型', load: () => import('./brandModel/BrandModel.vue') },
  '/pages/common/submitDonePage/submitDonePage': { title: '提交成功' },
  '/pages/common/promiseBook/promiseBook': {},
  '/pages/common/handSign/handSign': {},
  '/pages/common/seMarketList/seMarketList': {
    search: { placeholder: '请输入市场名称' },
    load: () => import('./seMarketList/SeMarketList.vue'),
  },
  '/pages/common/sMerchanList/sMerchanList': {
    search: { placeholder: '请输入车商名称' },
    load: () => import('./sMerchanList/SMerchanList.vue'),
  },
  '/pages/common/sBrandList/sBrandList': { title: '选择品牌车型', load: () => import('./sBrandList/SBrandList.vue') },
  '/pages/common/sBrandList/sBrandListJzg': {
    title: '选择品牌车型',
    load: () => import('./sBrandList/SBrandListJzg.vue'),
  },
  '/pages/common/citySelect/citySelect': {
    search: { placeholder: '请输入城市名称' },
    load: () => import('./citySelect/CitySelect.vue'),
  },
  '/pages/common/seTestingList/seTestingList': {
    title: '检测商品',
    load: () => import('./seTestingList/SeTestingList.vue'),
  },
  '/pages/common/sCarList/sCarList': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./sCarList/SCarList.vue'),
  },
  '/pages/common/submitCarDone/submitCarDone': {
    title: '发车成功',
    load: () => import('./submitCarDone/SubmitCarDone.vue'),
  },
  '/pages/common/sScreenPage/sScreenPage': { title: '更多筛选', load: () => import('./sScreenPage/SScreenPage.vue') },
  '/pages/common/selectMarket/selectMarketPage': {
    title: '选择市场',
    load: () => import('./selectMarket/SelectMarketPage.vue'),
  },
  '/pages/common/qrcodeErrPage/qrcodeErrPage': {
    bar: 'own',
    text: 'white',
    load: () => import('./qrcodeErrPage/QrcodeErrPage.vue'),
  },
  ...(import.meta.env.VITE_SANDBOX && {
    '/pages/common/catalogue/catalogue': { title: '组件一览', load: () => import('./catalogue/Catalogue.vue') },
  }),
} satisfies AreaPages
