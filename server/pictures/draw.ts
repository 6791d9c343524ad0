import { cache } from '../base/cache'
import { avatar, carrierLogo, icon, petPortrait, product, shopFront } from './catalogue'
import { food } from './foods'
import { fixedDrawings } from './fixed'
import type { Kind } from './pets'
import { post } from './posts'
import { banner, moment, momentCount, service, strip } from './scenes'
import { hash } from './svg'

/** Functions that draw the pictures in each folder below /uploads, by file name. */
const families: Record<string, (name: string) => string | undefined> = {
  service,
  banner,
  strip,
  nav: icon,
  post,
  scene: (name) => moment(Number(name)),
  avatar: (name) => (Number(name) >= 1 && Number(name) <= 24 ? avatar(Number(name)) : undefined),
  goods: (name) => product(Number(name)),
  shop: (name) => shopFront(Number(name)),
  carrier: carrierLogo,
  food,
  pet(name) {
    const [, kind, number] = /^(cat|dog|rabbit|hamster|bird|turtle)-([1-8])$/.exec(name) ?? []
    return kind ? petPortrait(kind as Kind, Number(number)) : undefined
  },
}

/** Returns the picture for a path on the CDN as SVG, or `undefined` if there is none. */
export const draw = cache(3000, (path: string): string | undefined => {
  const [, folder = '', name = ''] = /^\/uploads\/(\w+)\/([\w-]+)\.png$/.exec(path) ?? []
  const picture =
    (Object.hasOwn(fixedDrawings, path) ? fixedDrawings[path]!() : undefined) ??
    (Object.hasOwn(families, folder) ? families[folder]!(name) : undefined)
  if (picture) return picture
  // Unknown uploads get a scene, always the same one for a path.
  return path.startsWith('/uploads/') ? draw(`/uploads/scene/${(hash(path) % momentCount) + 1}.png`) : undefined
})
