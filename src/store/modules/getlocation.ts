import { defineStore } from 'pinia'
import { getCityByName, getDefaultCity, getMapConfig } from '@/api/location'
import { findAddress, findPosition, suggestPlaces } from '@/api/map'
import { events } from '@/common/events'
import { showRefusal } from '@/common/request/failure'
import { position, type Position, type PositionFailure } from '@/platform/location'
import { trackTopPage } from '@/platform/pages'
import { openAppSettings } from '@/platform/permissions'
import { storage, tabStorage } from '@/platform/storage'
import { modal } from '@/platform/ui'
import type { MapApi, MapConfig, SiteCity } from '@/types/location'
import type { AddressPosition, PositionAddress, RegionGeocode } from '@/types/map'

const UNKNOWN = '定位失败'
const STORAGE_KEY = 'vururada:location'

interface LocationState {
  /** The loaded configurations for each kind of map call. */
  mapobj: Partial<Record<MapApi, MapConfig>>
  locationaddress: string
  /** The map service's address for the device's position. */
  locationobj: Partial<PositionAddress>
  position: { long: string | number; lat: string | number }
  locationcity: string
  locationcityinfo: Partial<SiteCity>
  /** The current service city. */
  sitecity: Partial<SiteCity>
  isLocating: boolean
}

let locating: Promise<void> | undefined
let newestPick: symbol | undefined
let newestSearch: symbol | undefined

/** The device's position and the current service city. Both are kept until the app is closed. */
export const useGetlocation = defineStore('getlocation', {
  state: (): LocationState => ({
    locationaddress: UNKNOWN,
    locationobj: {},
    position: { long: '120', lat: '32' },
    locationcity: UNKNOWN,
    locationcityinfo: {},
    sitecity: {},
    mapobj: {},
    isLocating: false,
    ...tabStorage.get<Partial<LocationState>>(STORAGE_KEY),
  }),
  getters: {
    /** The name of the service city to show on pages. */
    cityname: ({ sitecity, isLocating }) => sitecity.shortname || (isLocating ? '定位中…' : UNKNOWN),
    /** The device's last known position, if any. */
    device: ({ locationobj, position }) => (locationobj.address_component ? position : undefined),
  },
  actions: {
    /** Emits "getcityinfo" for the current city. Determines the city if there is none. */
    async get() {
      events.emit('getcityinfo')
      this.isLocating = true
      try {
        await this.getmapConfig('location')
        await this.getlocation()
      } finally {
        this.isLocating = false
      }
    },

    /**
     * Like `get`, for pages that also work without a city. Shows the server's refusal, if any. With `hasList` the page
     * has a list that shows it as well, so only a refusal of the located city is shown.
     */
    find({ hasList = false } = {}) {
      return this.get().catch((failure: unknown) => {
        if (!hasList || this.device) showRefusal(failure)
      })
    },

    async getmapConfig(apiUrl: MapApi = 'address'): Promise<MapConfig> {
      return (this.mapobj[apiUrl] ??= await getMapConfig(apiUrl))
    },

    async getlocation() {
      if (this.sitecity.cid) events.emit('getcityinfo')
      else await this.locate()
    },

    /** Determines the device's position. Concurrent calls share one request. An existing service city isn't changed. */
    locate(): Promise<void> {
      locating ??= this.locateCity().finally(() => {
        locating = undefined
      })
      return locating
    },

    async locateCity() {
      let device: Position
      const isHere = trackTopPage()
      try {
        device = await position()
      } catch (failure) {
        // This may take seconds. On another page the user wouldn't understand the question.
        if ((failure as PositionFailure).kind !== 'timeout' && isHere()) void askForPermission()
        return this.checksitecity()
      }
      const { wechatminiprogramskey } = await this.getmapConfig('location')
      const found = await findAddress(wechatminiprogramskey, { lat: device.latitude, lng: device.longitude })
      if (!found) return
      this.locationobj = found
      this.locationaddress = addressText(found)
      this.position = { long: device.longitude, lat: device.latitude }
      await this.checksitecity()
    },

    /** Sets the service city to the city of the position, or to the server's default city. */
    async checksitecity() {
      if (this.locationobj.address_component) return this.getcityid(this.locationobj.address_component.city)
      this.setFoundCity(await getDefaultCity())
    },

    async getcityid(name?: string) {
      if (!name) return
      this.locationcity = name
      this.locationcityinfo = await getCityByName(name)
      this.setFoundCity(this.locationcityinfo as SiteCity)
    },

    /** Sets the service city, unless the user has chosen one meanwhile. */
    setFoundCity(city: SiteCity) {
      storage.set('sitecity', city)
      this.changesitecity(this.sitecity.cid ? (this.sitecity as SiteCity) : city)
    },

    changesitecity(city: SiteCity) {
      this.sitecity = city
      // The city must survive a reload, because the open pages show its prices.
      tabStorage.set(STORAGE_KEY, { ...this.$state, mapobj: {}, isLocating: false })
      events.emit('getcityinfo')
    },

    /** Returns the region for the names of its levels, with its position. */
    async findRegion(names: string[]): Promise<RegionGeocode | undefined> {
      const { wechatminiprogramskey } = await this.getmapConfig('address')
      const name = names.join('')
      const found = await findPosition(wechatminiprogramskey, name)
      return found && regionOf(found, name)
    },

    /** Determines the position of the chosen region. Emits "selectAddress" for the latest choice only. */
    async geo({ address }: { address: string[]; city: string }) {
      const pick = (newestPick = Symbol(address.join('')))
      const region = await this.findRegion(address)
      if (region && newestPick === pick) events.emit('selectAddress', region)
    },

    /** Searches places while the user types. Emits "getSuggestionFun" for the newest text only. */
    async search({ keyword, region }: { keyword: string; region: string; location?: string }) {
      const search = (newestSearch = Symbol(keyword))
      const { wechatminiprogramskey } = await this.getmapConfig('suggestion')
      const response = await suggestPlaces(wechatminiprogramskey, { keyword, region, isFixed: true })
      if (response && newestSearch === search) events.emit('getSuggestionFun', response)
    },
  },
})

async function askForPermission() {
  const confirmed = await modal({ title: '定位权限未开启', content: '定位权限已经被拒绝，请前往设置中开启' })
  if (confirmed) await openAppSettings()
}

function addressText({ address_component: parts }: PositionAddress): string {
  // A municipality has the same name as its province.
  const names = new Set([parts.province, parts.city, parts.district, parts.street_number || parts.street])
  return [...names].join('') || UNKNOWN
}

const regionOf = (found: AddressPosition, name: string): RegionGeocode => ({
  ...found.address_components,
  citycode: found.citycode,
  formatted_address: found.address || name,
  location: `${found.location.lng},${found.location.lat}`,
  adcode: found.ad_info.adcode,
})
