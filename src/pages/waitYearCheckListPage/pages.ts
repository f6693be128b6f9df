import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/waitYearCheckListPage/waitYearCheckListPage': { bar: 'own', pullDown: true },
  '/pages/waitYearCheckListPage/seachGatePage': {
    search: { placeholder: '搜索RFID/车牌号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
} satisfies AreaPages
