import { beforeEach } from 'vitest'

// What jsdom lacks and pages use.
Element.prototype.scrollTo ??= () => {}
Element.prototype.scrollIntoView ??= () => {}
globalThis.matchMedia ??= (media: string) =>
  ({ media, matches: false, addEventListener() {}, removeEventListener() {} }) as unknown as MediaQueryList
globalThis.ResizeObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
}
globalThis.IntersectionObserver ??= class {
  observe() {}
  unobserve() {}
  disconnect() {}
} as unknown as typeof IntersectionObserver

beforeEach(() => localStorage.clear())

// Charts measure their texts with a canvas, and estimate them where there is none.
HTMLCanvasElement.prototype.getContext = () => null

HTMLMediaElement.prototype.play = async () => {}
