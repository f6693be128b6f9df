interface Bridge {
  isNativePlatform(): boolean
  getPlatform(): string
  isPluginAvailable(name: string): boolean
  /** A file's own address as one that the web view can show. */
  convertFileSrc(path: string): string
}

/** Put into the page by the phone before any script of the app runs. */
export const bridge = (globalThis as { Capacitor?: Partial<Bridge> }).Capacitor as Bridge | undefined

export const native = bridge?.isNativePlatform?.() === true

/** A sandbox build in a browser: nothing asks a phone, and a release build leaves these branches out. */
export const standIn = import.meta.env.VITE_SANDBOX !== '' && !native

/** What answers there for the plugins' native halves. A release build does not carry it. */
export const nativeHalves = import.meta.env.VITE_SANDBOX ? () => import('./nativeHalves') : (undefined as never)

/**
 * A plugin of our own, loaded at its first call. Without its native half every call fails with code "UNIMPLEMENTED".
 * It comes inside a record, since a plugin itself would pass for a promise.
 */
export function ownPlugin<T extends object>(name: string) {
  let loaded: Promise<{ plugin: T }> | undefined
  return () =>
    (loaded ??= import('@capacitor/core').then(({ registerPlugin }) => ({ plugin: registerPlugin<T>(name) })))
}
