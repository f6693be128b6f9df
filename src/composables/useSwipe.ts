const FAR = 60

/** For parts side by side: the finger turns to the next one (1) or the one before (-1). Bind it to their element. */
export function useSwipe(turn: (step: 1 | -1) => void) {
  let start: Touch | undefined
  return {
    onTouchstartPassive: (event: TouchEvent) => void (start = event.touches[0]),
    onTouchendPassive({ changedTouches: [end] }: TouchEvent) {
      if (!start || !end) return
      const [x, y] = [end.clientX - start.clientX, end.clientY - start.clientY]
      if (Math.abs(x) > FAR && Math.abs(x) > 2 * Math.abs(y)) turn(x < 0 ? 1 : -1)
    },
  }
}
