import { onScopeDispose, reactive } from 'vue'

/** The state of a page's error bar. A message that comes while it shows replaces the text, not the time. */
export function useLyToast() {
  const toast = reactive({ show: false, message: '', iconName: 'guanbi' })
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  function showLyToast(message: string) {
    toast.message = message
    if (toast.show) return
    toast.show = true
    timer = setTimeout(() => (toast.show = false), 2000)
  }
  return { toast, showLyToast }
}
