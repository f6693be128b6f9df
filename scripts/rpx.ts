import type { Plugin } from 'postcss'

/** Turns layout units (750 to the width of the app) into lengths: 24rpx becomes calc(24 * var(--rpx)). */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (!declaration.value.includes('rpx')) return
    declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, (_, n) => `calc(${n} * var(--rpx))`)
  },
}
