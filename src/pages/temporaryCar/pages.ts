import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/temporaryCar/index/index': { title: '临车管控', pullDown: true },
  '/pages/temporaryCar/info/info': { title: '临车详情' },
  '/pages/temporaryCar/bindRFID/index': { title: '车辆绑定' },
  '/pages/temporaryCar/selectTemporaryCar/selectTemporaryCar': { title: '选择临车类型' },
  '/pages/temporaryCar/commodityCar/addCar/addCar': { title: '新增车辆' },
  '/pages/temporaryCar/societyCar/addCar/addCar': { title: '新增车辆' },
  '/pages/temporaryCar/societyCar/bindRfid/bindRfid': { title: 'rfid绑定' },
  '/pages/temporaryCar/info/finTmpOutCarDetail': { title: '出场详情' },
} satisfies AreaPages
