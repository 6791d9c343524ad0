import { shallowRef } from 'vue'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { useBookingAddress } from '@/components/booking/use-booking-address'
import { address, open, useSavedState } from '@/platform/pages'
import type { AddressOpener, AddressRecord } from '@/types/address'

/** The address book, for where a transport starts (1) or ends (2). */
const bookFor = (type: 1 | 2) => address('/pages/user/address/transport_address', { type })

/**
 * Where a transport starts and where it ends. The page exposes `opener` to the address pages. A form that saves no
 * address itself takes also the first one `fromBook`.
 */
export function useRoute({ fromBook = false } = {}) {
  const { address: start, choose, opener: startOpener } = useBookingAddress(bookFor(1))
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
    chooseStart: fromBook ? () => open(bookFor(1)) : choose,
    chooseEnd: () => open(bookFor(2)),
    opener,
  }
}

export type Route = ReturnType<typeof useRoute>
