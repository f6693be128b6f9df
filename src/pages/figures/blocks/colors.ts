/** Rings of two parts: who or what does not take part is pale. */
export const PALE_BLUE = ['#D1DBFF', '#315CF5']
export const BLUE_PALE = ['#315CF5', '#D1DBFF']
