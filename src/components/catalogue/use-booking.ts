import { shallowReactive } from 'vue'
import { unseen } from '@/common/request/failure'
import { hasToken, openLogin } from '@/common/session'
import { $vururada } from '@/helpers/vururada'
import { additionalDraft, bookingDraft } from '@/models/booking'
import { address, open } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { showAlreadyInCart, useCartTvm } from '@/store/modules/cart_tvm'
import { useUsercard } from '@/store/modules/usercard'
import type { ServiceGoods } from '@/types/catalogue-goods'
import type { Specification } from './use-specification'

export type BookingStep = 'addToCart' | 'placeOrder' | 'hall'

export interface Booking {
  /** Whether the panel of variants is open. */
  isChoosing: boolean
  /** Handles a button of the page. Opens the panel of variants first if the service has any. */
  start: (step: BookingStep) => void
  /** Handles a button of the panel of variants. */
  confirmChoice: (step: BookingStep) => void
}

/** Leads from the page of a service to the cart, the order form or the transport hall. */
export function useBooking(goods: ServiceGoods, specification: Specification, { isSitters = false } = {}): Booking {
  const petnum = () => (goods.petpopulation === 1 ? specification.pets : 1)
  const drafts = () => [bookingDraft(goods, specification)]

  const isInCart = () =>
    useCartTvm().items.some(
      ({ goods_id, sku_id }) => goods_id === goods.id && (goods.spec_type !== 1 || sku_id === specification.sku?.id),
    )

  /** Preloads the user's cards for the booking pages. */
  function prepareCards() {
    const cards = useUsercard()
    if (hasToken()) void unseen(isSitters ? cards.getusercard(0) : cards.getusedInfo())
  }

  function openStep(step: BookingStep) {
    if (step === 'hall') {
      const hall = address('/pages/petservices/product/check_hall', { petnum: petnum() })
      return void $vururada.auth(hall, { drafts: drafts() })
    }
    if (goods.additionalservices === 1) {
      const page = address('/pages/petservices/servicesorder/additional', { petnum: petnum() })
      return void open(page, { addition: additionalDraft(goods, specification) })
    }
    // Guests have a cart too, but can only add sitters' own services to it.
    if (!hasToken() && !(isSitters && step === 'addToCart')) return void openLogin()
    prepareCards()
    booking.isChoosing = false
    if (step === 'addToCart' && isInCart()) return void showAlreadyInCart()
    const form = goods.istow === 1 ? 'servicesorder/transport_addorder' : 'servicesorder/addorder'
    const page = step === 'addToCart' ? 'product/addcart' : form
    open(address(`/pages/petservices/${page}`, { order_type: 'groups', petnum: petnum() }), { drafts: drafts() })
  }

  const booking: Booking = shallowReactive({
    isChoosing: false,
    start(step) {
      if (goods.spec_type === 1 && step !== 'hall') booking.isChoosing = true
      else openStep(step)
    },
    confirmChoice: (step) => (specification.isComplete ? openStep(step) : toast('请选择完成规格')),
  })
  return booking
}
