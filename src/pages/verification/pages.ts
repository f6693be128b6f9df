import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/verification/index/index': { title: '商户验证' },
  '/pages/verification/qrcode/qrcode': { title: '专属二维码' },
} satisfies AreaPages
