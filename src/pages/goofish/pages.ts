import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/goofish/goodfishBind': {},
  '/pages/goofish/goodfishSeCars': {},
  '/pages/goofish/goofishAccountDetail': {},
  '/pages/goofish/goofishCarInfo': {},
  '/pages/goofish/goofishLogs': {},
  '/pages/goofish/goofishMain': {},
  '/pages/goofish/goofishScreenPage': {},
} satisfies AreaPages
