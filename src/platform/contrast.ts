/**
 * Darkens a background colour until white text has a contrast of 4.5:1. Browsers without relative colours keep it
 * unchanged.
 */
export const darkenForWhiteText = (colour: string): string =>
  CSS.supports('color', 'color(from red xyz-d65 x y z)')
    ? `color(from ${colour} xyz-d65 calc(x * min(1, 0.18 / y)) min(y, 0.18) calc(z * min(1, 0.18 / y)))`
    : colour
