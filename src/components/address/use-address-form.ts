import { reactive, ref, shallowRef } from 'vue'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { atPlace, atStreet, streetText } from '@/models/address'
import { useGetlocation } from '@/store/modules/getlocation'
import type { AddressRecord } from '@/types/address'
import type { PlaceSuggestion, RegionGeocode } from '@/types/map'

/** An address while it is filled in. The street is typed freely, and the map suggests places for it. */
export function useAddressForm(stored: AddressRecord, { keepsStreet }: { keepsStreet: boolean }) {
  const location = useGetlocation()

  const record = reactive({ ...stored })
  const street = ref(streetText(stored))
  const places = shallowRef<PlaceSuggestion[]>([])
  let region: RegionGeocode | undefined

  useEvent('selectAddress', (picked) => {
    region = picked
    places.value = []
    Object.assign(record, picked)
    if (keepsStreet) return
    Object.assign(record, { address: '', address_name: '' })
    street.value = ''
  })

  useEvent('getSuggestionFun', ({ data }) => {
    if (street.value) places.value = data.map((place) => ({ ...place, address: place.address || '暂未收录地址' }))
  })

  function typeStreet(text: string) {
    street.value = text
    if (!text.trim()) return void (places.value = [])
    // Many cities have a district of the same name; their codes differ.
    const place = String(record.adcode || record.district || record.city)
    void unseen(location.search({ keyword: text, region: place }))
  }

  function choosePlace(place: PlaceSuggestion) {
    Object.assign(record, atPlace(place, record))
    street.value = streetText(record)
  }

  /** The address as it stands in the form. */
  async function read(): Promise<AddressRecord> {
    if (street.value === streetText(record)) return { ...record }
    region ??= await location.findRegion([record.province, record.city, record.district])
    return { ...record, ...atStreet(street.value.trim(), region) }
  }

  return { record, street, places, typeStreet, choosePlace, read }
}
