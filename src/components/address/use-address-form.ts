import { reactive, ref, shallowRef } from 'vue'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { placeFields, streetFields, streetText } from '@/models/address'
import { useGetlocation } from '@/store/modules/getlocation'
import type { AddressRecord } from '@/types/address'
import type { PlaceSuggestion, RegionGeocode } from '@/types/map'

/** The state of the address form. The user can type any street, and the map suggests places for it. */
export function useAddressForm(storedAddress: AddressRecord, { keepsStreet }: { keepsStreet: boolean }) {
  const location = useGetlocation()

  const record = reactive({ ...storedAddress })
  const street = ref(streetText(storedAddress))
  const places = shallowRef<PlaceSuggestion[]>([])
  let region: RegionGeocode | undefined

  /** Applies the region at once. Its position is looked up in the background. */
  function chooseRegion(names: string[]) {
    const [province = '', city = '', district = ''] = names
    // A municipality is its own province.
    const formatted_address = [...new Set(names)].join('')
    Object.assign(record, { province, city, district, formatted_address, citycode: 0, adcode: 0, location: '' })
    region = undefined
    places.value = []
    if (!keepsStreet) {
      Object.assign(record, { address: '', address_name: '' })
      street.value = ''
    }
    void unseen(location.geo({ address: names, city }))
  }

  function applyRegion(foundRegion: RegionGeocode) {
    region = foundRegion
    // A place that was chosen meanwhile has its own position.
    if (record.location) return
    const { country, citycode, adcode, location } = foundRegion
    Object.assign(record, { country, citycode, adcode, location })
  }
  useEvent('selectAddress', applyRegion)

  useEvent('getSuggestionFun', ({ data }) => {
    if (street.value) places.value = data.map((place) => ({ ...place, address: place.address || '暂未收录地址' }))
  })

  function typeStreet(text: string) {
    street.value = text
    if (!text.trim()) return void (places.value = [])
    // Several cities have a district of the same name, but their codes differ.
    const place = String(record.adcode || record.district || record.city)
    void unseen(location.search({ keyword: text, region: place }))
  }

  function choosePlace(place: PlaceSuggestion) {
    Object.assign(record, placeFields(place, record))
    street.value = streetText(record)
  }

  /** Returns the address with its position, or `undefined` if its region can't be located. */
  async function resolveAddress(): Promise<AddressRecord | undefined> {
    const isTyped = street.value !== streetText(record)
    if (!isTyped && record.location) return { ...record }
    const found = region ?? (await location.findRegion([record.province, record.city, record.district]))
    if (!found) return undefined
    applyRegion(found)
    return isTyped ? { ...record, ...streetFields(street.value.trim(), found) } : { ...record }
  }

  return { record, street, places, chooseRegion, typeStreet, choosePlace, resolveAddress }
}
