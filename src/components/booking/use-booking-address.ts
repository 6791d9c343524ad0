import { ref, shallowRef, watch } from 'vue'
import { addAddress, getAddress, getAddresses } from '@/api/address'
import type { CityId } from '@/api/catalogue'
import { getCityByName } from '@/api/location'
import { unseen } from '@/common/request/failure'
import { useSavedAddress } from '@/components/address/use-saved-address'
import { useQuote } from '@/components/use-quote'
import { address as pageAddress, open, useKept, usePage } from '@/platform/pages'
import { useGetlocation } from '@/store/modules/getlocation'
import type { AddressOpener, AddressRecord } from '@/types/address'
import type { BookingPrice } from '@/types/booking'

/** The address of the visits. The page exposes `opener` to the address pages; `book` is the one to choose from. */
export function useBookingAddress(book = pageAddress('/pages/user/address/address', { source: 1 })) {
  const { isOnTop } = usePage()
  const address = shallowRef<AddressRecord>()
  useKept('address', address)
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

  /** Opens the address book, or the form for a first address. */
  const choose = () => open(hasBook.value ? book : pageAddress('/pages/user/address/addressManage', { type: 'newadd' }))

  /** Takes the default address. Whoever has none chooses one before anything else. */
  async function propose(ask: () => unknown = choose) {
    const saved = await unseen(getAddresses(1))
    if (!saved || address.value) return
    hasBook.value = saved.data.length > 0
    address.value = saved.data.find((one) => one.default === 1)
    if (!address.value && isOnTop()) ask()
  }

  return { address, hasBook, opener, choose, propose }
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

/**
 * The city whose prices, services and sitters count. It is the pet's, whatever city its owner looks at in the app.
 * `settled` waits until it is known.
 */
export function useServedCity({ address }: Pick<ReturnType<typeof useBookingAddress>, 'address'>) {
  const location = useGetlocation()
  const servedCity = useQuote(
    () => {
      const there = address.value?.city
      return there && there !== location.sitecity.name ? { there } : undefined
    },
    ({ there }) => getCityByName(there),
  )
  const cityid = (): CityId => (servedCity.state === 'ready' && servedCity.answer?.cid) || (location.sitecity.cid ?? '')
  return Object.assign(cityid, {
    settled: () => unseen(servedCity.settled()).then(cityid),
    followsAddress: () => Boolean(address.value),
  })
}

/**
 * The price of what `read` gives, in the served city. Where that follows from the address the question leaves it out:
 * its arrival would only ask for the price again.
 */
export function useCityQuote<Request extends { cityid: CityId }>(
  cityid: ReturnType<typeof useServedCity>,
  read: () => Request | undefined,
  ask: (request: Request) => Promise<BookingPrice>,
) {
  return useQuote(
    () => {
      const request = read()
      return request && { ...request, cityid: cityid.followsAddress() ? undefined : request.cityid }
    },
    async (request) => ask({ ...request, cityid: await cityid.settled() }),
  )
}

/** The city of an address of which only the id is known. */
export async function cityOfAddress(id: number): Promise<number> {
  const { city } = await getAddress(id)
  return (await getCityByName(city)).cid
}
