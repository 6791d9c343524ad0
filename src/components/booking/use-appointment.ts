import { watch } from 'vue'
import { makeAppointment, type AppointmentRequest } from '@/api/booking'
import { useLoad } from '@/composables/use-load'
import { useProposedAddress } from './use-booking-address'

/** Requests the token for an order, and fills in the address that the server proposes. */
export function useAppointment(
  wanted: () => AppointmentRequest,
  bookingAddress: Parameters<typeof useProposedAddress>[0],
) {
  const { address } = bookingAddress
  const propose = useProposedAddress(bookingAddress)
  const appointment = useLoad(async () => {
    const newAppointment = await makeAppointment(wanted())
    propose(newAppointment.addressData)
    return newAppointment
  })

  // Without an address there is no quote. The price without extras is in the appointment, which follows the choice.
  watch(
    () => (address.value ? '' : JSON.stringify(wanted())),
    (open) => open && void appointment.reload(),
  )
  return appointment
}
