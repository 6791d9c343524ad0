import type { CityId } from '@/api/catalogue'
import type { Load } from '@/composables/use-load'
import { address, open } from '@/platform/pages'
import type { BookingOpener, ServiceMode, ServiceModeOptions, SitterChoiceLists } from '@/types/booking'
import type { CartLine } from '@/types/cart'

/**
 * Opens the pages that edit a part of a booking. They read it from the page that opened them, and pass the result back
 * to it: see `BookingOpener`. For items of the cart these pages have their own paths.
 */

export type Folder = 'servicesorder' | 'cart'

/** Exposed by pages that load their booking. The other fields exist once `load` is ready. */
export interface LoadedOpener extends BookingOpener {
  load: Load<unknown[]>
}

const page = (folder: Folder, name: string) => `/pages/petservices/${folder}/${name}`

/** The result goes to `servicesremark`. */
export const openRemarks = (folder: Folder = 'servicesorder') => open(page(folder, 'remarklist'))

/** `number` is the highest quantity of each service: the number of visits. The result goes to `goodsadded`. */
export const openAddedServices = (query: { category: number; number: number }, folder: Folder = 'servicesorder') =>
  open(address(page(folder, 'increment'), { ...query }))

/** The result goes to `getservicemode`. */
export const openServiceMode = (options: ServiceModeOptions, chosen?: ServiceMode, folder: Folder = 'servicesorder') =>
  open(page(folder, 'servicemode'), { serviceModes: options, serviceMode: chosen })

/** Selects the sitters to offer: those who have served in these categories, except the one who holds the order. */
interface SitterHistory {
  categories: number[]
  cityid: CityId
  peisongid?: number
}

/** `type` is 1 for the sitters to ask first, 0 for those to exclude. The result goes to `chooseCourier`. */
export function openSitterChooser(
  type: 0 | 1,
  sitterChoice: SitterChoiceLists,
  { categories, ...history }: SitterHistory,
) {
  const categoryid = categories.join(',')
  return open(address(page('servicesorder', 'chooseCourier'), { type, categoryid, ...history }), { sitterChoice })
}

/** Shows the remarks of a cart item. The address contains only its ids, since the remarks may contain door codes. */
export const showCartRemarks = ({ goods_id, sku_id }: CartLine) =>
  open(address(page('cart', 'remarklist'), { type: 'lock', goods_id, sku_id }))

export const showCartServices = ({ goods_id, sku_id }: CartLine, category: number) =>
  open(address(page('cart', 'increment'), { type: 'lock', goods_id, sku_id, category }))
