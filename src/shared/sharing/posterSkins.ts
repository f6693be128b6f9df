/** The backgrounds of car posters, as colours from top to bottom. */
export const POSTER_SKINS = [
  ['#FF8034', '#FD5530', '#D63C14'],
  ['#4E72F5', '#1744E5', '#10298A'],
  ['#3FBF95', '#007D60', '#045443'],
  ['#5C6370', '#2B3038', '#14171C'],
  ['#F0C27B', '#C98A35', '#7A4B16'],
] as const

export const skinAsCss = (index: number) => `linear-gradient(${POSTER_SKINS[index]!.join(', ')})`
