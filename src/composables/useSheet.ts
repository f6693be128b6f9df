import { onScopeDispose, ref } from 'vue'

/** How long a sheet takes to go down, in ms; tests have it gone at once. */
export const goingDown = { time: 200 }

/** For what is asked in a sheet: it goes down first, then gives its answer. */
export function useSheet<T>(done: (answer?: T) => void) {
  const shown = ref(true)
  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  function close(answer?: T) {
    if (!shown.value) return
    shown.value = false
    timer = setTimeout(() => done(answer), goingDown.time)
  }
  return { shown, close }
}
