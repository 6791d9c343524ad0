/*
 * Checks how the store finds the service city and calls the map service. The API, map, dialogs and
 * device position are mocked, while storage and the event emitter stay real. The setup describes a
 * search that succeeds and ends in 杭州, and single tests replace an answer so that a step fails or
 * arrives late. A new Pinia instance resets the store before each test, but storage and event
 * handlers outlive it and are cleared separately.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { getCityByName, getDefaultCity, getMapConfig } from '@/api/location'
import { findAddress, findPosition, suggestPlaces } from '@/api/map'
import { events } from '@/common/events'
import { RequestFailure } from '@/common/request/failure'
import { position, PositionFailure, type PositionRefusal } from '@/platform/location'
import { trackTopPage } from '@/platform/pages'
import { storage } from '@/platform/storage'
import { modal, toast } from '@/platform/ui'
import { AddressPosition, PositionAddress } from '@/types/map'
import { read } from '@/types/reader'
import { useGetlocation } from './getlocation'

vi.mock('@/api/location')
vi.mock('@/api/map')
vi.mock('@/platform/ui')
vi.mock(import('@/platform/location'), async (original) => ({ ...(await original()), position: vi.fn() }))
vi.mock(import('@/platform/pages'), async (original) => ({ ...(await original()), trackTopPage: vi.fn() }))

const shanghai = { cid: 1, name: '上海市', shortname: '上海' }
const hangzhou = { cid: 3, name: '杭州市', shortname: '杭州' }

const address = read(PositionAddress, {
  address_component: { province: '浙江省', city: '杭州市', district: '西湖区', street_number: '文三路298号' },
})

const announced = vi.fn()

beforeEach(() => {
  setActivePinia(createPinia())
  // A new store starts from the state kept in `tabStorage`. A city left there would make `get`
  // skip the search for a position.
  localStorage.clear()
  sessionStorage.clear()
  events.all.clear()
  announced.mockReset()
  events.on('getcityinfo', announced)
  vi.mocked(getMapConfig).mockReset()
  vi.mocked(getMapConfig).mockImplementation((api) =>
    Promise.resolve({ id: 1, platform: 2, webkey: '', wechatminiprogramskey: `key for ${api}` }),
  )
  vi.mocked(position).mockReset().mockResolvedValue({ longitude: 120.13, latitude: 30.27 })
  vi.mocked(findAddress).mockResolvedValue(address)
  vi.mocked(getCityByName).mockResolvedValue(hangzhou)
  vi.mocked(getDefaultCity).mockResolvedValue(shanghai)
  vi.mocked(modal).mockReset().mockResolvedValue(false)
  vi.mocked(trackTopPage).mockReturnValue(() => true)
})

describe('the service city', () => {
  it('is the city of the device’s position', async () => {
    const location = useGetlocation()
    await location.get()
    expect(getCityByName).toHaveBeenCalledWith('杭州市')
    expect(location.sitecity).toEqual(hangzhou)
    expect(location.locationaddress).toBe('浙江省杭州市西湖区文三路298号')
    expect(location.position).toEqual({ long: 120.13, lat: 30.27 })
    expect(storage.get('sitecity')).toEqual(hangzhou)
    // `get` emits once before the search, and `changesitecity` emits again once 杭州 is set.
    expect(announced).toHaveBeenCalledTimes(2)
  })

  // The number is how often the user is asked to open the settings. A timeout doesn't mean that
  // the permission is missing, so it leads to no question.
  it.each<[PositionRefusal, number]>([
    ['denied', 1],
    ['unavailable', 1],
    ['timeout', 0],
  ])('is the default city without a position (%s)', async (kind, questions) => {
    vi.mocked(position).mockRejectedValue(new PositionFailure(kind))
    const location = useGetlocation()
    await location.get()
    expect(location.sitecity).toEqual(shanghai)
    expect(location.locationcity).toBe('定位失败')
    expect(modal).toHaveBeenCalledTimes(questions)
  })

  it('doesn’t ask for the permission after the user has left the page', async () => {
    vi.mocked(position).mockRejectedValue(new PositionFailure('denied'))
    vi.mocked(trackTopPage).mockReturnValue(() => false)
    await useGetlocation().get()
    expect(modal).not.toHaveBeenCalled()
  })

  it('stays undefined in a city without service, and shows the refusal', async () => {
    const data = { code: 0, msg: '杭州市暂未开通服务', data: null }
    vi.mocked(getCityByName).mockRejectedValue(new RequestFailure({ statusCode: 200, data, errMsg: '' }))
    const location = useGetlocation()
    // With a list, `find` shows a refusal only if the device was located. Here the address is
    // already in the state when the city lookup is refused.
    await location.find({ hasList: true })
    expect(toast).toHaveBeenCalledWith(data.msg)
    // `getcityid` sets the name before it asks the server. The refusal then stops it before
    // `setFoundCity` writes a city to the state or storage.
    expect([location.locationcity, location.sitecity, storage.get('sitecity')]).toEqual(['杭州市', {}, undefined])
  })

  it('stays the city that the user has chosen during the search for a position', async () => {
    const location = useGetlocation()
    // `get` is still waiting for the map key when the city changes. `getlocation` then sees a
    // `cid` and doesn't search.
    const located = location.get()
    location.changesitecity(shanghai)
    await located
    expect(location.sitecity).toEqual(shanghai)
    // `locate` searches even if a city is set. `setFoundCity` must keep 上海, while
    // `locationcityinfo` records 杭州.
    await location.locate()
    expect([location.sitecity, location.locationcityinfo]).toEqual([shanghai, hangzhou])
  })

  it('survives a reload together with the position', async () => {
    const location = useGetlocation()
    await location.get()
    location.changesitecity(shanghai)
    // The new instance builds its state from `tabStorage`, as after a reload. `changesitecity`
    // saved the address there too, without which `device` would be undefined.
    setActivePinia(createPinia())
    await useGetlocation().get()
    expect([useGetlocation().sitecity, useGetlocation().device]).toEqual([shanghai, location.device])
    expect(position).toHaveBeenCalledTimes(1)
  })

  it('is determined once for several pages', async () => {
    const location = useGetlocation()
    // Both calls reach `locate` before a position is known and share the promise in `locating`.
    // The later call finds a city and doesn't get that far.
    await Promise.all([location.get(), location.get()])
    await location.get()
    expect(position).toHaveBeenCalledTimes(1)
  })
})

describe('the map service', () => {
  it('gets the key for each kind of call', async () => {
    const location = useGetlocation()
    await location.geo({ address: ['浙江省', '杭州市', '西湖区'], city: '杭州市' })
    await location.search({ keyword: '翠苑', region: '西湖区' })
    await location.get()
    expect(findPosition).toHaveBeenCalledWith('key for address', '浙江省杭州市西湖区')
    expect(suggestPlaces).toHaveBeenCalledWith('key for suggestion', expect.anything())
    expect(findAddress).toHaveBeenCalledWith('key for location', expect.anything())
  })

  it('fills missing fields of a geocoded region', async () => {
    const picked = vi.fn()
    events.on('selectAddress', picked)
    // `read` supplies the fields that are missing here, such as 0 for both codes. As the reply has
    // no address, the joined names become `formatted_address`.
    vi.mocked(findPosition).mockResolvedValueOnce(
      read(AddressPosition, {
        address_components: { province: '浙江省', city: '杭州市', district: '西湖区' },
        location: { lat: 30.26, lng: 120.13 },
      }),
    )
    await useGetlocation().geo({ address: ['浙江省', '杭州市', '西湖区'], city: '杭州市' })
    expect(picked).toHaveBeenCalledWith({
      country: '',
      province: '浙江省',
      city: '杭州市',
      district: '西湖区',
      citycode: 0,
      formatted_address: '浙江省杭州市西湖区',
      location: '120.13,30.26',
      adcode: 0,
    })
  })

  it('returns suggestions for the newest text only', async () => {
    const suggested = vi.fn()
    events.on('getSuggestionFun', suggested)
    const reply = (title: string) => ({
      data: [{ title, address: '', adcode: 330106, location: { lat: 30.26, lng: 120.13 } }],
    })
    let answerFirst: (answer: ReturnType<typeof reply>) => void = () => {}
    vi.mocked(suggestPlaces)
      .mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
      .mockResolvedValueOnce(reply('翠苑'))
    const location = useGetlocation()
    const first = location.search({ keyword: '翠', region: '西湖区' })
    // This search replaces `newestSearch` and gets its reply while the first is still open. The
    // late reply for 翠 no longer matches and must not emit anything.
    await location.search({ keyword: '翠苑', region: '西湖区' })
    answerFirst(reply('翠'))
    await first
    expect(suggested.mock.calls).toEqual([[reply('翠苑')]])
  })
})
