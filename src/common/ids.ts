/** A new identifier: 32 hexadecimal digits, as the server's own are. */
export const setSessionid = () =>
  Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0')).join('')

/** Tells the picture code of one registration from the next. */
export const getUUID = setSessionid

const SIGNS = 'ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678'
/** Whoever has this id reads what is shared, so nobody may guess it. */
export const newShareId = () =>
  Array.from(crypto.getRandomValues(new Uint32Array(32)), (value) => SIGNS[value % SIGNS.length])
    .join('')
    .toLowerCase()
