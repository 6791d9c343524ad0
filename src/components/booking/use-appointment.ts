import { watch } from 'vue'
import { makeAppointment, type Wanted } from '@/api/booking'
import { useLoad } from '@/components/use-load'
import { topPage, usePage } from '@/platform/pages'
import type { useBookingAddress } from './use-booking-address'

/** The server's leave to order what is wanted. It proposes an address; who has none yet is led to write the first one. */
export function useAppointment(
  wanted: () => Wanted,
  { address, choose }: Pick<ReturnType<typeof useBookingAddress>, 'address' | 'choose'>,
) {
  const { path } = usePage()
  /** Later the user decides: also who has deleted the address. */
  let isProposed = false
  const appointment = useLoad(async () => {
    const made = await makeAppointment(wanted())
    if (isProposed || address.value) return made
    isProposed = true
    if (made.addressData?.id) address.value = made.addressData
    else if (topPage.value?.path === path) choose()
    return made
  })

  // Without an address there is no quote, only what the service costs by itself.
  watch(
    () => (address.value ? '' : JSON.stringify(wanted())),
    (open) => open && void appointment.reload(),
  )
  return appointment
}
