import type { Plugin } from 'postcss'

/** Turns lengths in rpx, 750 to the frame's width, into a multiple of the frame's own unit. */
export const rpx = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (!declaration.value.includes('rpx')) return
    declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, 'calc(var(--rpx) * $1)')
  },
})
