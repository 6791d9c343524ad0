import { getMallOffer } from '@/api/mall'
import { unseen } from '@/common/request/failure'
import { useBookingAddress } from '@/components/booking/use-booking-address'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { sendOrder } from '@/helpers/cashier'
import { finishPages, topPage, usePage } from '@/platform/pages'
import { modal, toast } from '@/platform/ui'
import { useUser } from '@/store/modules/user'
import type { Mall, MallGoods } from '@/types/mall'
import { mallPage } from './mall-page'

/**
 * The checkout of a mall. The page exposes `opener` to the address book. The server checks whether an address is
 * missing, since not everything is sent as a parcel.
 */
export function useMallCheckout(
  mall: Mall,
  /** Sends the order. Returns a function that opens the next page. */
  exchange: (goods: MallGoods, address_id: number | undefined) => Promise<() => unknown>,
) {
  const { query } = usePage<{ id: string }>()
  const offer = useLoad(() => getMallOffer(mall, query.id))
  const { address, opener, openBook: chooseAddress, propose } = useBookingAddress()
  void propose()

  const [submit, isSending] = useAction(async (goods: MallGoods, agreed: () => Promise<boolean>) => {
    const form = topPage.value!
    if (!(await modal({ title: '提示', content: '是否确认兑换该商品' }))) return
    if (!(await agreed()) || topPage.value !== form) return
    const openNextPage = await sendOrder(form, () => exchange(goods, address.value?.id), mallPage(mall, 'order'))
    if (!openNextPage) return
    void unseen(useUser().updateuserinfo())
    const isFormOnTop = topPage.value === form
    // Closes the form, so that the user can't return to it and order again.
    finishPages([form])
    if (isFormOnTop) openNextPage()
    else toast('兑换成功，请到“已兑换”中查看')
  })

  return { offer, address, chooseAddress, submit, isSending, opener }
}

export type MallCheckout = ReturnType<typeof useMallCheckout>
