import type { MenuItem } from '@/common/menus'
import { goWindow } from '@/frame'

export const openMenu = ({ path }: MenuItem) => void (typeof path === 'string' && goWindow(path))
