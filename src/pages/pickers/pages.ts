import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/common/marketSelect/marketSelect': {
    search: { placeholder: '请输入车市名称' },
    load: () => import('./MarketLetters.vue'),
  },
  '/pages/common/merchantSelect/merchantSelect': {
    search: { placeholder: '请输入车商名称' },
    load: () => import('./MerchantLetters.vue'),
  },
  '/pages/common/carBrand/carBrand': { title: '品牌车型', load: () => import('./brand/CarBrand.vue') },
  '/pages/common/brandModel/brandModel': { title: '品牌车型', load: () => import('./brand/BrandModel.vue') },
  '/pages/common/seMarketList/seMarketList': {
    search: { placeholder: '请输入市场名称' },
    load: () => import('./MarketList.vue'),
  },
  '/pages/common/sMerchanList/sMerchanList': {
    search: { placeholder: '请输入车商名称' },
    load: () => import('./MerchantList.vue'),
  },
  '/pages/common/sBrandList/sBrandList': { title: '选择品牌车型', load: () => import('./brand/SBrandList.vue') },
  '/pages/common/sBrandList/sBrandListJzg': {
    title: '选择品牌车型',
    load: () => import('./brand/SBrandListJzg.vue'),
  },
  '/pages/common/citySelect/citySelect': {
    search: { placeholder: '请输入城市名称' },
    load: () => import('./CitySelect.vue'),
  },
  '/pages/common/seTestingList/seTestingList': {
    title: '检测商品',
    load: () => import('./InspectionGoods.vue'),
  },
  '/pages/common/sCarList/sCarList': {
    title: '选择车辆',
    pullDown: true,
    load: () => import('./CarList.vue'),
  },
  '/pages/common/sScreenPage/sScreenPage': { title: '更多筛选', load: () => import('./CarFilters.vue') },
  '/pages/common/handSign/handSign': {
    title: '手写签名',
    noSwipeBack: true,
    load: () => import('@/shared/signature/HandSign.vue'),
  },
} satisfies AreaPages
