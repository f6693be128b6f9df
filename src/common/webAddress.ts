import { verifyFunc } from './checks'

/** The address if it is one of the web, else nothing. Reports come from outside, and other schemes can run a script. */
export const webAddress = (address?: string | null) =>
  !verifyFunc(address) && /^https?:\/\//i.test(address!.trim()) ? address!.trim() : ''
