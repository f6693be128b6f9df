import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/testingContent/testingList/testingList': {
    title: '检测列表',
    pullDown: true,
    search: { placeholder: '商品名称/订单编号', tapOnly: true },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
  '/pages/testingContent/testingDetail/testingDetail': { bar: 'own', pullDown: true },
  '/pages/testingContent/auditReport/auditReport': { title: '审核报告' },
  '/pages/testingContent/testingSearh/testingSearh': {
    search: { placeholder: '商品名称/订单编号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
} satisfies AreaPages
