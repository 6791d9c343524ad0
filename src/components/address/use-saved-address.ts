import { nextTick, type Ref } from 'vue'
import { getAddress } from '@/api/address'
import { useEvent } from '@/common/events'
import { isRefused } from '@/common/request/failure'
import { onShow } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { AddressRecord } from '@/types/address'

/** Returns the saved address, or `undefined` if it was deleted. */
const findSaved = (id: number) =>
  getAddress(id).catch((failure: unknown) => {
    if (isRefused(failure)) return undefined
    throw failure
  })

/**
 * Keeps the address of a form in sync with the address book. The user may edit or delete it on the page above or in
 * another window before the form is sent.
 */
export function useSavedAddress(address: Ref<AddressRecord | undefined>) {
  async function syncAddress({ id = 0, city }: AddressRecord) {
    // If the request fails, the address is kept.
    const savedAddress = await findSaved(id).catch(() => address.value)
    if (address.value?.id !== id) return
    if (!savedAddress) toast('所选地址已删除，请重新选择')
    // Prices differ between cities. Clearing the address first makes its watchers treat it as a new choice.
    if (savedAddress?.city !== city) {
      address.value = undefined
      await nextTick()
    }
    address.value = savedAddress
  }

  const renew = () => address.value?.id && void syncAddress(address.value)
  onShow(renew)
  useEvent('orderrefused', renew)
}
