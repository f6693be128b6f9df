import type { Plugin } from 'postcss'

/**
 * Turns layout units (750 to the width of the app) into lengths: 24rpx becomes calc(24 * var(--rpx)).
 * Text stays readable on the narrowest phones.
 */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (!declaration.value.includes('rpx')) return
    const isText = /font-size/.test(declaration.prop)
    declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, (_, n) =>
      isText && n > 0 ? `max(10.5px, ${n} * var(--rpx))` : `calc(${n} * var(--rpx))`,
    )
  },
}
