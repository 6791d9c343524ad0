/*
 * Turns a stored cart item back into an editable visit form, and the edited form back into a cart
 * item. The goods and added services are fetched first, because the start values, the draft and
 * then the form build on them. The quote follows the form, and saving takes its total as the new
 * sum.
 */
import { getAddedServices, getQuote } from '@/api/booking'
import { getServiceGoods } from '@/api/catalogue-goods'
import { useQuote } from '@/composables/use-quote'
import { useVisitForm } from '@/components/booking/use-visit-form'
import { useAction } from '@/composables/use-action'
import { bookingDraft, discountFields, noDiscounts, orderRequest, quoteRequest, visitFormOf } from '@/models/booking'
import { countExpired } from '@/models/cart'
import { toast } from '@/platform/ui'
import { useCartTvm } from '@/store/modules/cart_tvm'
import type { CartLine } from '@/types/cart'

/** Loads the form that edits the booking of a cart item. Returns `undefined` if the item is gone. */
export async function loadCartEdit(line: CartLine) {
  const cart = useCartTvm()
  const [item] = await cart.find([line])
  if (!item) return undefined
  const { orderdata } = item
  // The city and the address are those with which the item was put into the cart.
  const { cityid, order, goodsaddedidArr: addedServices = [] } = orderdata
  const place = { cityid, address_id: order.address_id }
  const goods = await getServiceGoods(item.goods_id, cityid)
  // An item without added services needs no request for those on offer.
  const offered = addedServices.length ? await getAddedServices(goods.category, cityid) : []

  const start = visitFormOf(item, offered)
  const isExpired = countExpired([item], cart.timeoutlist) > 0
  // Each time is emptied but keeps its place, so two visits a day become `['', '']` and the draft
  // below still counts two.
  if (isExpired) Object.assign(start, { dates: '', times: start.times.map(() => '') })
  // `undefined` if the SKU is no longer offered. The draft then starts without SKU and price.
  const sku = goods.sku.find(({ id }) => id === item.sku_id)
  const draft = bookingDraft(goods, { sku, price: sku?.price, days: item.number, visits: start.times.length })
  const visits = useVisitForm(draft, start, { hasAddress: () => true, cart: 'edit' })
  if (isExpired) visits.errors.dates = { text: '该服务预约时间已过期，请重新选择' }
  // With three services booked and two of them left in the form, the user is told to choose again.
  if (start.added.length < addedServices.length) toast('部分增值服务已下架，请重新选择')

  const request = () => quoteRequest(draft, visits.form, place, discounts)
  const discounts = discountFields(noDiscounts(), {})
  // Must stay below `discounts`: `request` reads it, and a call before its declaration would
  // throw.
  const quote = useQuote(request, getQuote)

  // Gives `false` if the form has errors or there is no price. The cart is unchanged then.
  const [save, isSaving] = useAction(async () => {
    if (!visits.passes()) return false
    const price = await quote.settled()
    if (!price) return false
    const { form } = visits
    await cart.update({
      ...item,
      number: form.days,
      petnum: form.petnum,
      sum: price.total,
      orderdata: orderRequest(request(), form, {
        token: orderdata.token,
        sitters: { dispatch: '', notdispatch: '' },
      }),
    })
    return true
  })

  return { item, goods, visits, quote, save, isSaving }
}
