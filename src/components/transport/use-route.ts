import { shallowRef } from 'vue'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { useBookingAddress } from '@/components/booking/use-booking-address'
import { address, open, useSavedState } from '@/platform/pages'
import type { AddressOpener, AddressRecord } from '@/types/address'

/** Returns the address book for the start (1) or the destination (2) of a transport. */
const addressBook = (type: 1 | 2) => address('/pages/user/address/transport_address', { type })

/**
 * Manages the start and the destination of a transport. The page exposes `opener` to the address pages. `fromBook` is
 * for pages that can't save a new address: they open the address book even if it is empty.
 */
export function useRoute({ fromBook = false } = {}) {
  const { address: start, choose, opener: startOpener } = useBookingAddress(addressBook(1))
  const end = shallowRef<AddressRecord>()
  useSavedState('end', end)
  useSavedAddress(end)

  const opener: Pick<AddressOpener, 'changeStartaddress' | 'changeEndaddress' | 'refreshList'> = {
    changeStartaddress: startOpener.changeaddress,
    changeEndaddress(chosen) {
      end.value = chosen
    },
    refreshList: startOpener.refreshList,
  }

  return {
    start,
    end,
    chooseStart: fromBook ? () => open(addressBook(1)) : choose,
    chooseEnd: () => open(addressBook(2)),
    opener,
  }
}

export type Route = ReturnType<typeof useRoute>
