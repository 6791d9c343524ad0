/*
 * Checks that the address form never returns a street together with the position of another place.
 * Each case starts from a stored address, enters something and resolves the address. The requests
 * are mocked while the store between them and the form runs for real, so the returned position
 * shows which lookup was used.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { getMapConfig } from '@/api/location'
import { findPosition } from '@/api/map'
import { events } from '@/common/events'
import { newAddress } from '@/models/address'
import { AddressPosition, type MapPoint, type PlaceSuggestion } from '@/types/map'
import { read } from '@/types/reader'
import { useAddressForm } from './use-address-form'

vi.mock('@/api/location')
vi.mock('@/api/map')
vi.mock('@/platform/ui')

const region = { province: '浙江省', city: '杭州市', district: '西湖区' }
const stored = {
  ...newAddress(),
  ...region,
  adcode: 330106,
  address: '文三路298号',
  address_name: '翠苑新村',
  location: '120.13,30.279',
}
const found = (location: MapPoint) => read(AddressPosition, { address_components: region, location })
const place: PlaceSuggestion = {
  title: '黄龙体育中心',
  address: '浙江省杭州市西湖区黄龙路1号',
  adcode: 330106,
  location: { lat: 30.268, lng: 120.134 },
}

beforeEach(() => {
  setActivePinia(createPinia())
  // The scopes of earlier tests are never stopped, so listeners of their forms could still be
  // registered.
  events.all.clear()
  vi.mocked(getMapConfig).mockResolvedValue({ id: 1, platform: 2, webkey: '', wechatminiprogramskey: '' })
  // 滨江区 has its own position and any other name gets a second one. Both differ from the stored
  // position, so a kept one can be told from a lookup.
  vi.mocked(findPosition).mockImplementation(async (_, name) =>
    found(name === '浙江省杭州市滨江区' ? { lat: 30.208, lng: 120.212 } : { lat: 30.25, lng: 120.12 }),
  )
})

type Form = ReturnType<typeof useAddressForm>

const pick = (form: Form) => form.chooseRegion(['浙江省', '杭州市', '滨江区'])

// Each row holds the action, the expected street, place name and position, and optionally whether
// a new region keeps the street. Typing the old text again counts as no change and keeps the
// stored position. A new text drops the place name and takes the position of its region.
it.each<[string, (form: Form) => void, [address: string, name: string, location: string], keepsStreet?: boolean]>([
  ['nothing', () => {}, ['文三路298号', '翠苑新村', '120.13,30.279']],
  [
    'a text and the old one again',
    (form) => ['文三路', '文三路298号翠苑新村'].forEach(form.typeStreet),
    ['文三路298号', '翠苑新村', '120.13,30.279'],
  ],
  ['a new text', (form) => form.typeStreet(' 文三路300号 '), ['文三路300号', '', '120.12,30.25']],
  ['a suggestion', (form) => form.choosePlace(place), ['黄龙路1号', '黄龙体育中心', '120.134,30.268']],
  [
    'a suggestion and a correction',
    (form) => {
      form.choosePlace(place)
      // The text no longer equals that of the chosen place, so the place's name and position must
      // both go.
      form.typeStreet('黄龙路1号黄龙体育中心东门')
    },
    ['黄龙路1号黄龙体育中心东门', '', '120.12,30.25'],
  ],
  [
    'another region and a text',
    (form) => {
      pick(form)
      form.typeStreet('江南大道1号')
    },
    ['江南大道1号', '', '120.212,30.208'],
  ],
  ['another region', pick, ['', '', '120.212,30.208']],
  ['another region for an order', pick, ['文三路298号', '翠苑新村', '120.212,30.208'], true],
])('returns a street and a position that match after entering %s', async (_, enter, wanted, keepsStreet) => {
  const form = effectScope().run(() => useAddressForm(stored, { keepsStreet: Boolean(keepsStreet) }))!
  // The lookup started here isn't awaited, so resolveAddress has to find the region itself if it
  // hasn't arrived.
  enter(form)
  const { address, address_name, location } = (await form.resolveAddress())!
  expect([address, address_name, location]).toEqual(wanted)
})

it('removes the suggestions for the previous region', () => {
  // The street is kept because the form ignores suggestions while it is empty, and so that the
  // list can't be cleared merely because the text was.
  const form = effectScope().run(() => useAddressForm(stored, { keepsStreet: true }))!
  events.emit('getSuggestionFun', { data: [place] })
  expect(form.places.value).toHaveLength(1)
  pick(form)
  expect(form.places.value).toEqual([])
})

it('keeps the typed street while the region is looked up, and returns no address without a position', async () => {
  const form = effectScope().run(() => useAddressForm(stored, { keepsStreet: false }))!
  // Without a region there is no position, and the form must return nothing rather than an address
  // lacking one.
  vi.mocked(findPosition).mockResolvedValue(undefined)
  pick(form)
  form.typeStreet('江南大道1号')
  expect(await form.resolveAddress()).toBeUndefined()

  // The same form resolves once the lookup works, so the failure has cost neither the region nor
  // the text.
  vi.mocked(findPosition).mockResolvedValue(found({ lat: 30.208, lng: 120.212 }))
  expect(await form.resolveAddress()).toMatchObject({
    district: '滨江区',
    address: '江南大道1号',
    location: '120.212,30.208',
  })
})
