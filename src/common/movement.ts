/** True for those who have asked their phone for less movement. */
export const wantsStill = () => !('matchMedia' in window) || matchMedia('(prefers-reduced-motion: reduce)').matches
