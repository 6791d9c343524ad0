import { ref, shallowRef, watch } from 'vue'
import { addAddress, getAddresses } from '@/api/address'
import { unseen } from '@/common/request/failure'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { address as pageAddress, open, usePage, useSavedState } from '@/platform/pages'
import type { AddressOpener, AddressRecord } from '@/types/address'

/** The address of the visits. The page exposes `opener` to the address pages; `book` is the one to choose from. */
export function useBookingAddress(book = pageAddress('/pages/user/address/address', { source: 1 })) {
  const { isOnTop } = usePage()
  const address = shallowRef<AddressRecord>()
  useSavedState('address', address)
  useSavedAddress(address)
  /** Whether the user has addresses to choose from. */
  const hasBook = ref(false)
  watch(address, (chosen) => (hasBook.value ||= Boolean(chosen)), { immediate: true })

  const opener: Pick<AddressOpener, 'changeaddress' | 'refreshList'> = {
    changeaddress(chosen) {
      address.value = chosen
    },
    async refreshList(filled) {
      address.value = await addAddress(filled)
      // The address was saved even if the answer doesn't contain it.
      if (!address.value) await propose()
    },
  }

  const openBook = () => open(book)
  /** Opens the address book, or the form for a first address. */
  const choose = () =>
    hasBook.value ? openBook() : open(pageAddress('/pages/user/address/addressManage', { type: 'newadd' }))

  /** Takes the default address. Without one, the user chooses from the address book before anything else. */
  async function propose() {
    const saved = await unseen(getAddresses(1))
    if (!saved || address.value) return
    hasBook.value = saved.data.length > 0
    address.value = saved.data.find((one) => one.default === 1)
    if (!address.value && isOnTop()) void openBook()
  }

  return { address, opener, choose, openBook, propose }
}

/**
 * Takes what the server proposes when the form opens; who has no address yet is led to write the first one. Later the
 * user decides: also who has deleted the address.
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
