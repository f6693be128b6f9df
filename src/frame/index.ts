export { emitEvent, onEvent } from './events'
export {
  ask,
  askText,
  hideLoading,
  holdFor,
  layer,
  loading,
  type Question,
  shifts,
  type TextQuestion,
  toast,
} from './layers'
export {
  onBackPress,
  onBarButton,
  onBarSearch,
  onBarSearchConfirm,
  onBarSearchTap,
  onHide,
  onPageScroll,
  onPullDown,
  onReachBottom,
  onShow,
  useOnTop,
  usePage,
  useStillOpen,
} from './page'
export { choose, goBack, goWindow, prevPage, redirectTo, reLaunch, stepsTo, switchTab } from './stack'
