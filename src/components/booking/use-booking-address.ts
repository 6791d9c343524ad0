import { shallowRef, watch } from 'vue'
import { saveAddress } from '@/api/address'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { address as pageAddress, open, useKept } from '@/platform/pages'
import type { AddressOpener, AddressRecord } from '@/types/address'

/** Where the visits take place. The page exposes `opener` to the address pages, of which `book` is the one to choose from. */
export function useBookingAddress(book = pageAddress('/pages/user/address/address', { source: 1 })) {
  const address = shallowRef<AddressRecord>()
  useKept('address', address)
  useSavedAddress(address)
  let hasBook = false
  watch(address, (chosen) => (hasBook ||= Boolean(chosen)), { immediate: true })

  const opener: Pick<AddressOpener, 'changeaddress' | 'refreshList'> = {
    changeaddress(chosen) {
      address.value = chosen
    },
    async refreshList(filled) {
      address.value = await saveAddress(filled, 'add')
    },
  }

  /** From the address book; who has none yet writes the first one. */
  const choose = () => open(hasBook ? book : pageAddress('/pages/user/address/addressManage', { type: 'newadd' }))

  return { address, opener, choose }
}
