import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/waitRenewInsuranceListPage/seachGatePage': {
    search: { placeholder: '搜索RFID/车牌号' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
  },
  '/pages/waitRenewInsuranceListPage/waitRenewInsuranceListPage': { bar: 'own', pullDown: true },
} satisfies AreaPages
