import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/wisdom/wisdomList/wisdomList': {
    title: '线索管理',
    pullDown: true,
    load: () => import('./older/OlderClues.vue'),
  },
  '/pages/wisdom/cluePush/cluePush': { title: '选择推送人', load: () => import('./older/OlderPush.vue') },
  '/pages/wisdom/addWisdom/addWisdom': { title: '新增线索', load: () => import('./older/OlderAddClue.vue') },
  '/pages/wisdom/ver2/addWisdomPage': { title: '新增线索', load: () => import('./AddClue.vue') },
  '/pages/wisdom/ver2/cluePushPage': { title: '推送线索', load: () => import('./PushClues.vue') },
  '/pages/wisdom/ver2/wisdomInfoPage': { title: '线索详情', load: () => import('./ClueDetail.vue') },
  '/pages/wisdom/ver2/wisdomListPage': {
    title: '线索管理',
    pullDown: true,
    load: () => import('./ClueList.vue'),
  },
} satisfies AreaPages
