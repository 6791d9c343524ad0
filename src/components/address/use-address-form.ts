import { reactive, ref, shallowRef } from 'vue'
import { useEvent } from '@/common/events'
import { unseen } from '@/common/request/failure'
import { atPlace, atStreet, streetText } from '@/models/address'
import { useGetlocation } from '@/store/modules/getlocation'
import type { AddressRecord } from '@/types/address'
import type { PlaceSuggestion, RegionGeocode } from '@/types/map'

/** An address while it is filled in. The street is typed freely, and the map suggests places for it. */
export function useAddressForm(storedAddress: AddressRecord, { keepsStreet }: { keepsStreet: boolean }) {
  const location = useGetlocation()

  const record = reactive({ ...storedAddress })
  const street = ref(streetText(storedAddress))
  const places = shallowRef<PlaceSuggestion[]>([])
  let region: RegionGeocode | undefined

  /** The region counts at once; the map says later where it lies. */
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

  function settleRegion(foundRegion: RegionGeocode) {
    region = foundRegion
    // A place that was chosen meanwhile has a position of its own.
    if (record.location) return
    const { country, citycode, adcode, location } = foundRegion
    Object.assign(record, { country, citycode, adcode, location })
  }
  useEvent('selectAddress', settleRegion)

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

  /** The address as it stands in the form; nothing while the map can't say where its region lies. */
  async function read(): Promise<AddressRecord | undefined> {
    const isTyped = street.value !== streetText(record)
    if (!isTyped && record.location) return { ...record }
    const found = region ?? (await location.findRegion([record.province, record.city, record.district]))
    if (!found) return undefined
    settleRegion(found)
    return isTyped ? { ...record, ...atStreet(street.value.trim(), found) } : { ...record }
  }

  return { record, street, places, chooseRegion, typeStreet, choosePlace, read }
}
