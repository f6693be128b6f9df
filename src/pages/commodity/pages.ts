import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/commodity/setCommodity/setCommodity': { title: '商品管理' },
  '/pages/commodity/afterSafeOrder/afterSafeOrder': { title: '售后订单' },
  '/pages/commodity/afterSafeShop/afterSafeShop': { title: '售后商城' },
  '/pages/commodity/commodityDetail/commodityDetail': { title: '商品详情' },
  '/pages/commodity/addCommodity/addCommodity': { title: '新增商品' },
} satisfies AreaPages
