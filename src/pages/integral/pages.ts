import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/integral/integralShop/integralShop': { bar: 'own', pullDown: true },
  '/pages/integral/intergralDetail/intergralDetail': { title: '礼品详情' },
  '/pages/integral/inteConversion/inteConversion': { bar: 'own' },
} satisfies AreaPages
