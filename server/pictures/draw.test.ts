/*
 * Checks that known paths give well-formed, distinct SVG and that unknown uploads fall back to a
 * scene. `families` lists the paths by folder, and `expectDrawn` checks one path and returns its
 * drawing so that the tests can compare results. `DOMParser` requires a test environment with a
 * DOM.
 */
import { expect, it } from 'vitest'
import { draw } from './draw'
import { foodNames } from './foods'
import { fixedDrawings } from './fixed'
import { bannerNames, serviceNames } from './scenes'

const numbered = (folder: string, count: number) =>
  Array.from({ length: count }, (_, index) => `/uploads/${folder}${index + 1}.png`)

/**
 * The counts repeat the limits of the catalogue. A path beyond them would get a fallback scene,
 * not an empty result.
 */
const families = {
  service: serviceNames.map((name) => `/uploads/service/${name}.png`),
  banner: bannerNames.map((name) => `/uploads/banner/${name}.png`),
  strip: bannerNames.map((name) => `/uploads/strip/${name}.png`),
  nav: 'feed booking transport card coupon points sitter community groups mall vet'
    .split(' ')
    .map((name) => `/uploads/nav/${name}.png`),
  pet: ['cat', 'dog', 'rabbit', 'hamster', 'bird', 'turtle'].flatMap((kind) => numbered(`pet/${kind}-`, 8)),
  avatar: numbered('avatar/', 24),
  scene: numbered('scene/', 30),
  goods: numbered('goods/', 26),
  shop: numbered('shop/', 6),
  food: foodNames.map((name) => `/uploads/food/${name}.png`),
}

function expectDrawn(path: string): string {
  const drawing = draw(path) ?? ''
  expect(drawing, path).toMatch(/^<svg /)
  // A missing argument ends up as one of these words in the markup, which still parses.
  expect(drawing, path).not.toMatch(/NaN|undefined/)
  const parsed = new DOMParser().parseFromString(drawing, 'image/svg+xml')
  expect(parsed.querySelector('parsererror')?.textContent, path).toBeUndefined()
  // A reference to a missing id parses as well, but the shape loses its fill or clip.
  const defined = new Set(Array.from(drawing.matchAll(/ id="(\w+)"/g), ([, id]) => id))
  for (const [, id] of drawing.matchAll(/url\(#(\w+)\)/g)) expect(defined, path).toContain(id)
  return drawing
}

it.each(Object.entries(families))('draws a different picture for every path of the family %s', (_, paths) => {
  expect(new Set(paths.map(expectDrawn)).size).toBe(paths.length)
})

it('draws every picture with a fixed path', () => {
  Object.keys(fixedDrawings).forEach(expectDrawn)
})

it('always draws the same scene for an unknown upload, and nothing for other unknown paths', () => {
  expect(expectDrawn('/uploads/20230101/old.jpg')).toBe(draw('/uploads/20230101/old.jpg'))
  expectDrawn('/uploads/pet/dragon-1.png')
  // Both names exist on plain objects by inheritance, so this covers the own-property checks.
  expectDrawn('/uploads/constructor/toString.png')
  expect(draw('/assets/missing.png')).toBeUndefined()
})
