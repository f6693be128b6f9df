import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/keyAdmin/distribution': { title: '分配检测师' },
  '/pages/keyAdmin/keyInfo': { title: '钥匙详情' },
  '/pages/keyAdmin/keyResult': { title: '开门失败' },
  '/pages/keyAdmin/listPage': { title: '钥匙管理' },
  '/pages/keyAdmin/updateKey': { title: '存放钥匙' },
} satisfies AreaPages
