import type { Plugin } from 'postcss'

/**
 * Turns lengths in rpx, 750 to the frame's width, into a multiple of the frame's own unit. Letters and their lines also
 * have a least size in rem, which grows with the texts that the user has set. With the usual setting that counts on
 * frames narrower than 360 pixels.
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
