import { computed, ref, toRef } from 'vue'
import { getQuote } from '@/api/booking'
import { useEvent } from '@/common/events'
import { useQuote } from '@/composables/use-quote'
import { useUnsaved } from '@/composables/use-unsaved'
import {
  discountFields,
  draftVisitsPerDay,
  emptyVisitForm,
  isCard,
  noDiscounts,
  orderRequest,
  quoteRequest,
  type VisitPlace,
} from '@/models/booking'
import { useSavedState } from '@/platform/pages'
import { useGetlocation } from '@/store/modules/getlocation'
import { useUsercard } from '@/store/modules/usercard'
import type { BookingDraft } from '@/types/booking'
import { useAppointment } from './use-appointment'
import { useBookingAddress } from './use-booking-address'
import { useSitterWishes } from './use-sitter-wishes'
import { useVisitForm } from './use-visit-form'

/** The form for booking a service, with its price and the resulting order. */
export function useBookingForm(draft: BookingDraft, pets: number, cart?: 'add') {
  const cards = useUsercard()

  const bookingAddress = useBookingAddress()
  const { address } = bookingAddress
  const location = useGetlocation()
  const place = (): VisitPlace => ({ cityid: location.sitecity.cid ?? '', address_id: address.value?.id ?? 0 })
  const visits = useVisitForm(draft, emptyVisitForm(draft, pets || (isCard(draft) ? 0 : 1)), {
    hasAddress: () => place().address_id > 0,
    cart,
  })
  const markSaved = useUnsaved(visits.typed, visits.restore)
  useSavedState('pets', toRef(visits.form, 'pets'))
  const discounts = ref(noDiscounts())
  useSavedState('discounts', discounts)
  const { sitters, opener: wishes } = useSitterWishes()

  const appointment = useAppointment(
    () => ({
      goods_id: draft.goods_id,
      sku_id: draft.sku_id || '',
      number: visits.form.days,
      // An annual card isn't sold for a number of pets.
      petnum: pets ? visits.form.petnum : '',
      cityid: place().cityid,
    }),
    bookingAddress,
  )

  const request = () => quoteRequest(draft, visits.form, place(), discountFields(discounts.value, cards.yearcardObj))
  const quote = useQuote(() => (address.value ? request() : undefined), getQuote)
  useEvent('orderrefused', quote.retry)

  /**
   * Returns the order and its price, once the newest price has loaded. If something is missing, shows what, and returns
   * `undefined`.
   */
  async function buildOrder() {
    if (!visits.passes() || !appointment.data) return undefined
    const price = await quote.settled()
    // The address may have been deleted elsewhere while the price was loading.
    if (!price) return void visits.passes()
    const order = orderRequest(request(), visits.form, { token: appointment.data.token, sitters: sitters.value })
    return { order, sum: price.total }
  }

  /** The visits that cards may pay for. */
  const paidLine = computed(() => ({
    sku_id: draft.sku_id,
    petnum: visits.form.petnum,
    days: visits.form.days,
    visitsPerDay: draftVisitsPerDay(draft),
  }))

  return {
    address,
    chooseAddress: bookingAddress.choose,
    visits,
    discounts,
    sitters,
    appointment,
    quote,
    paidLine,
    buildOrder,
    markSaved,
    opener: Object.assign(visits.opener, bookingAddress.opener, wishes),
  }
}
