import { afterNavigation, pressBack, settled, stack, topPage } from './stack'

// The browser keeps one entry for each page on the stack; `place` is the one it stands on, 0 the bottom page's.
let place = 0
let written = ''
let arrived: (() => void) | undefined

/** The route that the browser's address names; empty when it names none. */
export const addressed = () => /^#(\/pages\/.*)$/.exec(location.hash)?.[1] ?? ''

/** Moves within the browser's history, which it does in its own time. */
const step = (by: number) =>
  new Promise<void>((resolve) => {
    arrived = resolve
    history.go(by)
    setTimeout(resolve, 500)
  }).then(() => (arrived = undefined))

async function write() {
  const depth = stack.length - 1
  if (depth < 0) return
  if (depth < place) await step(depth - place)
  while (place < depth) history.pushState({ place: ++place }, '', `#${stack[place]!.address}`)
  place = depth
  history.replaceState({ place }, '', `#${topPage()!.address}`)
  written = addressed()
}

let queue = Promise.resolve()
const update = () => void (queue = queue.then(write))

/**
 * Names the page on top in the browser's address, and makes the browser's back button the back key.
 * @param open opens an address that the user has typed, or gone forward to
 */
export function keepAddress(open: (address: string) => Promise<unknown>) {
  const placeOf = (state: unknown) => (state as { place?: number } | null)?.place
  place = placeOf(history.state) ?? 0
  const moved = ({ state }: PopStateEvent) => {
    if (arrived) return arrived()
    const from = place
    // A typed address makes an entry of its own, unless it is the present one.
    place = placeOf(state) ?? (addressed() === written ? from : from + 1)
    if (place < from) pressBack('key')
    else void open(addressed())
    void settled().then(update)
  }
  addEventListener('popstate', moved)
  const off = afterNavigation(update)
  update()
  return () => {
    removeEventListener('popstate', moved)
    off()
  }
}
