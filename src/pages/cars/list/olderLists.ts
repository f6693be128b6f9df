import { config } from '@/config'
import { me } from '@/session/me'
import { btnQx, currentPower } from '@/session/power'

/** In what the lists by stock state differ, by the last word of their routes. */
interface OlderList {
  /** What the server calls the cars of the list; all of them when absent. */
  kinds?: string
  /** The stock states among which the filters choose. */
  states: string
  /** Shows the mark of the dealer tool, and the gates of areas too. */
  full?: boolean
  /** Cars that have left can be returned or deleted here. */
  returns?: boolean
  /** The state tags that open the state sheet for this user. */
  opens: (state: string) => boolean
  /** The sheet without a look at the single rights. */
  wholeSheet?: boolean
}

const RIGHTS = ['applyLibrary', 'applySale', 'outBound'] as const
const mayCompile = () => btnQx('carAdmin:carInfo:stateCompile')
export const holds = (right: string) => btnQx(`carAdmin:stateCompile:${right}`)
/** Few may still change a car that has left. */
const mayCompileLeft = () =>
  currentPower('market') && config.leftCarStateEditMarket.includes(me.marketId ?? '') && mayCompile()
const inStock = (state: string) => ['0', '1'].includes(state)
const ofStock = (state: string) => inStock(state) && mayCompile()

export const OLDER_LISTS: Record<string, OlderList> = {
  carList: {
    states: '01234',
    full: true,
    returns: true,
    opens: (state) => (state === '2' ? mayCompileLeft() : ofStock(state) && RIGHTS.some(holds)),
  },
  carListZaiKu: { kinds: '1', states: '01', opens: ofStock },
  carListDaiRuKu: { kinds: '2', states: '', opens: ofStock },
  carListDaiChuKu: { kinds: '3', states: '014', opens: ofStock },
  carListYiChuKu: {
    kinds: '4',
    states: '',
    returns: true,
    opens: (state) => (inStock(state) || state === '2') && mayCompileLeft(),
    wholeSheet: true,
  },
}
