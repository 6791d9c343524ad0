import type { CityId } from '@/api/catalogue'
import type { Load } from '@/composables/use-load'
import { address, open } from '@/platform/pages'
import type { BookingOpener, ServiceMode, ServiceModeOptions, SitterChoiceLists } from '@/types/booking'
import type { CartLine } from '@/types/cart'

/**
 * Opens the pages on which parts of a booking are filled in. These read what they edit from the page that opens them,
 * and hand it back there: see `BookingOpener`. For items of the cart the pages have addresses of their own.
 */

export type Folder = 'servicesorder' | 'cart'

/** What a page exposes that loads its booking. The other fields exist once `load` is ready. */
export interface LoadedOpener extends BookingOpener {
  load: Load<unknown[]>
}

const page = (folder: Folder, name: string) => `/pages/petservices/${folder}/${name}`

/** Hands back with `servicesremark`. */
export const openRemarks = (folder: Folder = 'servicesorder') => open(page(folder, 'remarklist'))

/** `number` is how many times each may be wanted: as often as the sitter comes. Hands back with `goodsadded`. */
export const openAddedServices = (query: { category: number; number: number }, folder: Folder = 'servicesorder') =>
  open(address(page(folder, 'increment'), { ...query }))

/** Hands back with `getservicemode`. */
export const openServiceMode = (options: ServiceModeOptions, chosen?: ServiceMode, folder: Folder = 'servicesorder') =>
  open(page(folder, 'servicemode'), { serviceModes: options, serviceMode: chosen })

/** Which former sitters are offered: those who served in these categories, but for the one who holds the order. */
interface SitterHistory {
  categories: number[]
  cityid: CityId
  peisongid?: number
}

/** `type` 1 for whom to ask first, 0 for whom never to ask. Hands back with `chooseCourier`. */
export function openSitterChooser(
  type: 0 | 1,
  sitterChoice: SitterChoiceLists,
  { categories, ...history }: SitterHistory,
) {
  const categoryid = categories.join(',')
  return open(address(page('servicesorder', 'chooseCourier'), { type, categoryid, ...history }), { sitterChoice })
}

/** The remarks of a cart item, to look at. The item is only named: its door codes stay out of the address. */
export const showCartRemarks = ({ goods_id, sku_id }: CartLine) =>
  open(address(page('cart', 'remarklist'), { type: 'lock', goods_id, sku_id }))

export const showCartServices = ({ goods_id, sku_id }: CartLine, category: number) =>
  open(address(page('cart', 'increment'), { type: 'lock', goods_id, sku_id, category }))
