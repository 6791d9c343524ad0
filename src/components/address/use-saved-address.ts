import { nextTick, type Ref } from 'vue'
import { getAddress } from '@/api/address'
import { useEvent } from '@/common/events'
import { isRefused } from '@/common/request/failure'
import { onShow } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { AddressRecord } from '@/types/address'

/** The address as it stands in the book; nothing when it was deleted. */
const findSaved = (id: number) =>
  getAddress(id).catch((failure: unknown) => {
    if (isRefused(failure)) return undefined
    throw failure
  })

/**
 * Keeps the address of a form as it stands in the address book, where it can be edited or deleted before the form is
 * sent: by the page above, or in another window.
 */
export function useSavedAddress(address: Ref<AddressRecord | undefined>) {
  async function follow({ id = 0, city }: AddressRecord) {
    // Without the server's word the address is as good as before.
    const savedAddress = await findSaved(id).catch(() => address.value)
    if (address.value?.id !== id) return
    if (!savedAddress) toast('所选地址已删除，请重新选择')
    // Another city has other prices: what goes by the address asks for them as after a new choice.
    if (savedAddress?.city !== city) {
      address.value = undefined
      await nextTick()
    }
    address.value = savedAddress
  }

  const renew = () => address.value?.id && void follow(address.value)
  onShow(renew)
  useEvent('orderrefused', renew)
}
