export { emitEvent, onEvent } from './events'
export { ask, askText, hideLoading, layer, loading, type Question, type TextQuestion, toast } from './layers'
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
} from './page'
export { choose, goBack, goWindow, prevPage, redirectTo, reLaunch, stepsTo, switchTab } from './stack'
