import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/goofish/goodfishBind': { title: '绑定闲鱼' },
  '/pages/goofish/goodfishSeCars': { title: '选择车辆' },
  '/pages/goofish/goofishAccountDetail': { title: '账号详情' },
  '/pages/goofish/goofishCarInfo': { title: '车辆详情' },
  '/pages/goofish/goofishLogs': { title: '操作日志' },
  '/pages/goofish/goofishMain': { title: '闲鱼同步' },
  '/pages/goofish/goofishScreenPage': { title: '更多筛选' },
} satisfies AreaPages
