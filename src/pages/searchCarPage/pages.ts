import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/searchCarPage/searchCarPage': {
    search: { placeholder: 'vin码后六位/品牌车型/RFID号/车牌号/车商' },
    buttons: [{}, {}, { text: '取消' }],
    noArrow: true,
    load: () => import('./SearchCar.vue'),
  },
} satisfies AreaPages
