/** A new identifier: 32 hexadecimal digits, as the server's own are. */
export const setSessionid = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('')

/** Tells the picture code of one registration from the next. */
export const getUUID = setSessionid
