/*
 * Joins the address, the visit form and the reloadable service into one booking form. The draft is
 * built once from the goods passed in, while `total` follows the loaded service: a price of 80 for
 * 3 days gives 240. `buildOrder` runs the form's checks first and reads the place only then. The
 * returned opener combines the callbacks for the visits with those for the address.
 */
import { computed, toRef } from 'vue'
import { getSitterGoods } from '@/api/catalogue-goods'
import { useEvent } from '@/common/events'
import { bcmul } from '@/common/decimal'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import {
  bookingDraft,
  courierOrderRequest,
  emptyVisitForm,
  sitterServiceSettings,
  type VisitPlace,
} from '@/models/booking'
import { useSavedState } from '@/platform/pages'
import { useGetlocation } from '@/store/modules/getlocation'
import type { SitterGoods } from '@/types/catalogue-goods'
import { useBookingAddress } from './use-booking-address'
import { useVisitForm } from './use-visit-form'

/** The form for booking a sitter's own service. Its price depends only on the number of days. */
export function useSitterBooking(knownGoods: SitterGoods | undefined) {
  const bookingAddress = useBookingAddress()
  // No appointment proposes an address here, so the default one is fetched directly.
  if (knownGoods) void bookingAddress.propose()

  // The sitter may have changed or withdrawn the service.
  const service = useLoad(() => getSitterGoods(knownGoods?.id ?? ''), { initial: knownGoods })
  // A refused order may mean a changed price, and `total` is computed from the reloaded data.
  useEvent('orderrefused', service.reload)

  const { address } = bookingAddress
  const location = useGetlocation()
  // Evaluated at each call, so a later choice of address counts. An id of 0 means none and fails
  // `hasAddress`.
  const place = (): VisitPlace => ({ cityid: location.sitecity.cid ?? '', address_id: address.value?.id ?? 0 })
  const chosen = { sku: undefined, price: knownGoods?.goods_price_min, days: 1, visits: 1 }
  const draft = { ...bookingDraft(knownGoods ?? ({} as SitterGoods), chosen), ...sitterServiceSettings }
  const visits = useVisitForm(draft, emptyVisitForm(draft, 1), {
    hasAddress: () => place().address_id > 0,
    isSitters: true,
  })
  useUnsaved(visits.typed, visits.restore)
  // `typed` leaves out the pets, so they are saved separately.
  useSavedState('pets', toRef(visits.form, 'pets'))

  return {
    service,
    address,
    chooseAddress: bookingAddress.openBook,
    visits,
    total: computed(() => bcmul(service.data?.goods_price_min, visits.form.days)),
    /** Returns the order. If something is missing, shows what, and returns `undefined`. */
    buildOrder: () => (visits.passes() ? courierOrderRequest(draft.goods_id, visits.form, place()) : undefined),
    opener: Object.assign(visits.opener, bookingAddress.opener),
  }
}
