import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/outTest/add/add': { title: '发起外检' },
  '/pages/outTest/list/list': { title: '外检系统', pullDown: true },
  '/pages/outTest/detail/detail': { title: '外检详情' },
  '/pages/outTest/adopt/adopt': { title: '发起外检' },
} satisfies AreaPages
