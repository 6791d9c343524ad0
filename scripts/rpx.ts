import type { Plugin } from 'postcss'

/**
 * Turns lengths in rpx, 750 to the frame's width, into a multiple of the frame's own unit. Letters and their lines grow
 * with the size that the user has set for texts as well: at the usual one it takes over on screens below 360 pixels.
 */
export const rpx = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (!declaration.value.includes('rpx')) return
    const isFont = /^(--font-.+|font-size|line-height)$/.test(declaration.prop)
    declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, (_, length: string) =>
      isFont ? `max(var(--rpx) * ${length}, ${(Number(length) * 3) / 100}rem)` : `calc(var(--rpx) * ${length})`,
    )
  },
})
