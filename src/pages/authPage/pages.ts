import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/authPage/authPage': {},
} satisfies AreaPages
