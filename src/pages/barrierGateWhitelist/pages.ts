import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/barrierGateWhitelist/barrierGateWhitelist': {
    title: '道闸白名单',
    pullDown: true,
    buttons: [{ text: '增加白名单', color: '#FD5530' }],
  },
  '/pages/barrierGateWhitelist/updateBarrierGateWhite': { title: '新增白名单' },
} satisfies AreaPages
