import { standIn } from '@/phone/native'

/** The page to which the authorisation returns: `redirect_uri` of its address. It alone may have the sign-in. */
export function tokenPage(bindAddress: string) {
  const whole = new URL(bindAddress, location.href)
  const page = new URL(whole.searchParams.get('redirect_uri') || 'about:blank', location.href)
  const isSafe = page.protocol === 'https:' || (standIn && page.protocol === 'http:')
  if (isSafe) return page.origin + page.pathname
}
