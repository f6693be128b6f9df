import { onScopeDispose, ref } from 'vue'

/** For what is asked in a sheet: it goes down first, then gives its answer. */
export function useSheet<T>(done: (answer?: T) => void) {
  const shown = ref(true)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  function close(answer?: T) {
    if (!shown.value) return
    shown.value = false
    timer = setTimeout(() => done(answer), 200)
  }
  return { shown, close }
}
