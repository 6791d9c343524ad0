import { ref, shallowRef, watch } from 'vue'
import { addAddress, getAddresses } from '@/api/address'
import { unseen } from '@/common/request/failure'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { address as pageAddress, open, usePage, useSavedState } from '@/platform/pages'
import type { AddressOpener, AddressRecord } from '@/types/address'

/**
 * Holds the address of a booking. The page exposes `opener` to the address pages. `book` is the page to choose from.
 */
export function useBookingAddress(book = pageAddress('/pages/user/address/address', { source: 1 })) {
  const { isOnTop } = usePage()
  const address = shallowRef<AddressRecord>()
  useSavedState('address', address)
  useSavedAddress(address)
  /** Whether the user has addresses to choose from. */
  const hasAddresses = ref(false)
  watch(address, (chosen) => (hasAddresses.value ||= Boolean(chosen)), { immediate: true })

  const opener: Pick<AddressOpener, 'changeaddress' | 'refreshList'> = {
    changeaddress(chosen) {
      address.value = chosen
    },
    async refreshList(filled) {
      address.value = await addAddress(filled)
      // The address is saved even if the response doesn't contain it.
      if (!address.value) await propose()
    },
  }

  const openBook = () => open(book)
  /** Opens the address book, or the form for a first address. */
  const choose = () =>
    hasAddresses.value ? openBook() : open(pageAddress('/pages/user/address/addressManage', { type: 'newadd' }))

  /** Fills in the default address. Without one, it opens the address book. */
  async function propose() {
    const saved = await unseen(getAddresses(1))
    if (!saved || address.value) return
    hasAddresses.value = saved.data.length > 0
    address.value = saved.data.find((one) => one.default === 1)
    if (!address.value && isOnTop()) void openBook()
  }

  return { address, opener, choose, openBook, propose }
}

/**
 * Returns a function that fills in the address proposed by the server, or lets the user choose one if there is none.
 * Only its first call has an effect: an address that the user has deleted must not return.
 */
export function useProposedAddress({
  address,
  choose,
}: Pick<ReturnType<typeof useBookingAddress>, 'address' | 'choose'>) {
  const { isOnTop } = usePage()
  let isProposed = false
  return (proposed?: AddressRecord | null) => {
    if (!isProposed && !address.value) {
      if (proposed?.id) address.value = proposed
      else if (isOnTop()) choose()
    }
    isProposed = true
  }
}
