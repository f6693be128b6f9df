import { onScopeDispose, ref } from 'vue'

/** Seconds until another code may be asked for; null while it may. */
export function useCountdown(seconds = 60) {
  const left = ref<number | null>(null)
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => {
    clearInterval(timer)
    left.value = null
  }
  function start() {
    stop()
    left.value = seconds
    timer = setInterval(() => {
      if (left.value!-- <= 0) stop()
    }, 1000)
  }
  onScopeDispose(stop)
  return { left, start }
}
