import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/wisdom/wisdomList/wisdomList': { title: '线索管理', pullDown: true },
  '/pages/wisdom/cluePush/cluePush': { title: '选择推送人' },
  '/pages/wisdom/addWisdom/addWisdom': { title: '新增线索' },
  '/pages/wisdom/ver2/addWisdomPage': { title: '新增线索' },
  '/pages/wisdom/ver2/cluePushPage': { title: '推送线索' },
  '/pages/wisdom/ver2/wisdomInfoPage': { title: '线索详情' },
  '/pages/wisdom/ver2/wisdomListPage': { title: '线索管理' },
} satisfies AreaPages
