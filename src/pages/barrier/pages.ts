import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/barrier/blacklist/blacklist': { title: '黑名单', pullDown: true },
  '/pages/barrier/barrierLog/barrierLog': { bar: 'own', pullDown: true },
  '/pages/barrier/addBlackCar/addBlackCar': { title: '添加黑名单' },
  '/pages/barrier/updateBlackCar/updateBlackCar': { title: '修改黑名单' },
  '/pages/barrier/barrierLog/seachGatePage': {
    search: { placeholder: '搜索RFID/车牌号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
} satisfies AreaPages
