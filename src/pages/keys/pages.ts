import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/keyAdmin/distribution': { title: '分配检测师', load: () => import('./InspectorChoice.vue') },
  '/pages/keyAdmin/keyInfo': { title: '钥匙详情', load: () => import('./KeyInfo.vue') },
  '/pages/keyAdmin/keyResult': { title: '开门失败', load: () => import('./DoorFailure.vue') },
  '/pages/keyAdmin/listPage': { title: '钥匙管理', pullDown: true, load: () => import('./KeyList.vue') },
  '/pages/keyAdmin/updateKey': { title: '存放钥匙', load: () => import('./KeyDeposit.vue') },
} satisfies AreaPages
