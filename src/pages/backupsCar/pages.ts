import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/backupsCar/addBackUpsCar/addBackUpsCar': { title: '新增整备' },
  '/pages/backupsCar/backupsCarList/backupsCarList': { title: '整备车辆', pullDown: true },
  '/pages/backupsCar/updataBackUpsCar/updataBackUpsCar': { title: '整备车编辑' },
} satisfies AreaPages
