import { computed, ref, toRef } from 'vue'
import { getQuote, makeAppointment } from '@/api/booking'
import type { CityId } from '@/api/catalogue'
import { useLoad } from '@/components/use-load'
import { useUnsaved } from '@/components/use-unsaved'
import { discountFields, emptyVisits, noDiscounts, orderRequest, quoteRequest, visitsADay } from '@/models/booking'
import { topPage, useKept, usePage } from '@/platform/pages'
import { useGetlocation } from '@/store/modules/getlocation'
import { useUsercard } from '@/store/modules/usercard'
import type { BookingDraft } from '@/types/booking'
import { useBookingAddress } from './use-booking-address'
import { useQuote } from '@/components/use-quote'
import { useSitterWishes } from './use-sitter-wishes'
import { useVisitForm } from './use-visit-form'

/** The booking of one service, up to what is sent of it. */
export function useBookingForm(draft: BookingDraft, pets: number) {
  const location = useGetlocation()
  const cards = useUsercard()
  const { path } = usePage()
  const cityid = (): CityId => location.sitecity.cid ?? ''

  const { address, choose: chooseAddress, opener } = useBookingAddress()
  const place = () => ({ cityid: cityid(), address_id: address.value?.id ?? 0 })
  const visits = useVisitForm(draft, emptyVisits(draft, pets || 1), { place })
  const markSaved = useUnsaved(visits.typed, visits.restore)
  useKept('pets', toRef(visits.form, 'pets'))
  const discounts = ref(noDiscounts())
  useKept('discounts', discounts)
  const { sitters, opener: wishes } = useSitterWishes()

  const appointment = useLoad(async () => {
    const { goods_id, sku_id, number } = draft
    const wanted = {
      goods_id,
      sku_id: sku_id || ('' as const),
      number,
      petnum: pets || ('' as const),
      cityid: cityid(),
    }
    const made = await makeAppointment(wanted)
    if (made.addressData?.id) address.value ??= made.addressData
    else if (!address.value && topPage.value?.path === path) chooseAddress()
    return made
  })

  const request = () => quoteRequest(draft, visits.form, place(), discountFields(discounts.value, cards.yearcardObj))
  // Who has no address yet gets the prices of the city.
  const quote = useQuote(() => (appointment.data || address.value ? request() : undefined), getQuote)

  /** The order as it stands, once its newest price is there. Nothing, when it lacks something that is told then. */
  async function whole() {
    if (!visits.passes() || !appointment.data) return undefined
    const { priceList } = await quote.settled()
    const order = orderRequest(request(), visits.form, { token: appointment.data.token, sitters: sitters.value })
    return { order, sum: priceList.price_total }
  }

  /** What cards are to pay for. */
  const paidLine = computed(() => ({
    sku_id: draft.sku_id,
    petnum: visits.form.petnum,
    days: visits.form.days,
    visitsADay: visitsADay(draft),
  }))

  return {
    address,
    chooseAddress,
    visits,
    discounts,
    sitters,
    appointment,
    quote,
    paidLine,
    whole,
    markSaved,
    opener: Object.assign(visits.opener, opener, wishes),
  }
}
