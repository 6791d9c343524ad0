import type { AddressRecord } from '@/types/address'

/** An address in one line, as a sitter or transport partner gives it. */
export const addressLine = ({
  formatted_address,
  address,
  address_name,
}: Pick<AddressRecord, 'formatted_address' | 'address' | 'address_name'>) => formatted_address + address + address_name
