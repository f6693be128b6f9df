import type { AreaPages } from '@/frame/routes'

export default {
  '/pages/keyAdmin/distribution': {},
  '/pages/keyAdmin/keyInfo': {},
  '/pages/keyAdmin/keyResult': {},
  '/pages/keyAdmin/listPage': {},
  '/pages/keyAdmin/updateKey': {},
} satisfies AreaPages
