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
 * Orders what a mall offers, to an address of the user's. The page exposes `opener` to the address book. Whether an
 * address is missing, the server says: not all that is exchanged needs a parcel.
 */
export function useMallCheckout(
  mall: Mall,
  /** Answers how to go on. */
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
    const goOn = await sendOrder(form, () => exchange(goods, address.value?.id), mallPage(mall, 'order'))
    if (!goOn) return
    void unseen(useUser().updateuserinfo())
    const isStillHere = topPage.value === form
    // Nobody comes back to exchange the same again.
    finishPages([form])
    if (isStillHere) goOn()
    else toast('兑换成功，请到“已兑换”中查看')
  })

  return { offer, address, chooseAddress, submit, isSending, opener }
}

export type MallCheckout = ReturnType<typeof useMallCheckout>
