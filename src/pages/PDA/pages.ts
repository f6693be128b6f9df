import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/PDA/index/index': { title: '道闸管控' },
  '/pages/PDA/info/info': { title: '道闸管控' },
  '/pages/PDA/in/in': { title: '内场出入场' },
  '/pages/PDA/out/out': { title: '外场出入场' },
  '/pages/PDA/newInfo/newInfo': { title: '道闸管控' },
  '/pages/PDA/newOut/newOut': { title: '道闸管控' },
  '/pages/PDA/newIn/newIn': { title: '道闸管控' },
} satisfies AreaPages
