import type { Component } from 'vue'

import startPages from '@/pages/start/pages'

export interface BarButton {
  text?: string
  icon?: string
  color?: string
}

export interface BarSearch {
  placeholder: string
  /** Reports only the tap, for lists that open a search page. */
  tapOnly?: boolean
}

/** How a page looks and behaves before it says otherwise itself. */
export interface PageStyle {
  title?: string
  /** Absent: the standard title bar. own: the page draws it. transparent: over the content. none: no bar, no ground. */
  bar?: 'own' | 'transparent' | 'none'
  text?: 'white'
  pullDown?: boolean
  buttons?: BarButton[]
  search?: BarSearch
  noArrow?: boolean
  noSwipeBack?: boolean
  /** Makes room for the soft keyboard, which lies over other pages. */
  shrinks?: boolean
  /** Opens without a session. */
  open?: boolean
  load: () => Promise<{ default: Component }>
}

export type AreaPages = Record<`/pages/${string}`, PageStyle>

const start: Record<string, PageStyle> = startPages
let all: Record<string, PageStyle> | undefined

/** The table of all routes; only the pages around the sign-in are part of the first load. */
export async function allPages() {
  all ??= (await import('./allPages')).default
  return all
}

export const findPage = async (route: string): Promise<PageStyle | undefined> =>
  start[route]?.open ? start[route] : (await allPages())[route]
