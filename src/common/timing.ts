/** Runs the function with the latest arguments once its calls have paused. */
export function debounce<A extends unknown[]>(run: (...args: A) => void, wait = 500) {
  let timer: ReturnType<typeof setTimeout> | undefined
  return (...args: A) => {
    clearTimeout(timer)
    timer = setTimeout(() => run(...args), wait)
  }
}

/** Runs the function at the first call and ignores the next ones until the wait has passed: a second tap sends nothing. */
export function debounceNow<A extends unknown[]>(run: (...args: A) => void, wait: number, atOnce = true) {
  if (!atOnce) return debounce(run, wait)
  let waiting = false
  return (...args: A) => {
    if (waiting) return
    waiting = true
    setTimeout(() => (waiting = false), wait)
    run(...args)
  }
}

/** Makes records read-only, so that a long list of them is not watched for changes. */
export const freeze = <T extends object>(records: T[]) => records.map((record) => Object.freeze(record))
