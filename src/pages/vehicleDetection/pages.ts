import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/vehicleDetection/vehicleDetectionList/vehicleDetectionList': {
    title: '检测列表',
    buttons: [{ text: '筛选' }],
  },
  '/pages/vehicleDetection/vehicleDetectionInfo/vehicleDetectionInfo': { title: '检测详情' },
  '/pages/vehicleDetection/vehicleDetectionSelect/vehicleDetectionSelect': { buttons: [{ text: '提交' }] },
} satisfies AreaPages
