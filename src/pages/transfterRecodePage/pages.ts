import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/transfterRecodePage/transfterRecodePage': { title: '过户录入' },
} satisfies AreaPages
