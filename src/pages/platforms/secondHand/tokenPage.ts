import { standIn } from '@/phone/native'

/** The page to which the authorisation returns: `redirect_uri` of its address. It alone may have the sign-in. */
export function tokenPage(bindAddress: string) {
  const whole = new URL(bindAddress, location.href)
  const page = new URL(whole.searchParams.get('redirect_uri') || 'about:blank', location.href)
  const isSafe = page.protocol === 'https:' || (standIn && page.protocol === 'http:')
  return isSafe ? { origin: page.origin, address: page.origin + page.pathname } : undefined
}

/** Is this the page, whatever else its address carries? Another address may well hold this one in its query. */
export function isTokenPage(shown: string, bindAddress: string) {
  try {
    const { origin, pathname } = new URL(shown)
    return origin + pathname === tokenPage(bindAddress)?.address
  } catch {
    return false
  }
}
