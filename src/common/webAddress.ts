/** The address if it is one of the web, else nothing. Reports come from outside, and other schemes can run a script. */
export function webAddress(address?: unknown) {
  const text = typeof address === 'string' ? address.trim() : ''
  if (!/^https?:\/\//i.test(text)) return ''
  try {
    return new URL(text).host && text
  } catch {
    return ''
  }
}

/** The same for an address that may stand without its host. */
export function fileAddress(address?: string | null) {
  try {
    return address ? webAddress(wholeAddress(address)) : ''
  } catch {
    return ''
  }
}

/** An address that may stand without its host, with it. */
export const wholeAddress = (address: string) => new URL(address, location.href).href

export const withQuery = (address: string, query: Record<string, unknown>) =>
  `${address}?${Object.entries(query)
    .map(([key, value]) => `${key}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&')}`
