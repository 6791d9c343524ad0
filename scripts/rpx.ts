import type { Plugin } from 'postcss'

/**
 * Converts lengths in rpx (1/750 of the frame's width) to multiples of `--rpx`. Font sizes and line heights also get a
 * minimum in rem, which grows with the user's font size. With the default font size, the minimum applies to frames
 * narrower than 360 pixels.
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
