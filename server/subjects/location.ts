/*
 * Answers which map keys a client should use and which cities have service. A city name is looked
 * up with `cityNamed`; an unknown name is refused in the search by name, but counts as level 0 for
 * a saved address. Map settings are built from `mapKeys`, one entry for each kind of map API.
 */
import type { MapApi, MapConfig, SiteCity } from '../../src/types/location'
import { refuse } from '../base/call'
import { mapKeys, mapWebKey } from '../outside/map'
import { addresses } from '../records/address'
import type { Call, Routes } from '../records/call'
import { cities, cityNamed, defaultCity, levelOf, type ServiceCity } from '../records/location'

const siteCity = ({ cityid, name, shortname }: ServiceCity): SiteCity => ({ cid: cityid, name, shortname })

/** Returns the city level of an address, or 0 outside the service cities, where no card is valid. */
function levelAt(id: number, { user }: Call): number {
  // An address of another user gets the same refusal as one that doesn't exist.
  const saved = addresses().find((address) => address.id === id && address.user_id === user.id)
  return cityNamed((saved ?? refuse('地址不存在')).city)?.level ?? 0
}

/**
 * The id is the position of the key in `mapKeys`, counted from 1, so reordering the keys changes
 * the ids.
 */
const mapConfig = (api: MapApi): MapConfig => ({
  id: Object.keys(mapKeys).indexOf(api) + 1,
  platform: 2,
  webkey: mapWebKey,
  wechatminiprogramskey: mapKeys[api],
})

const getMapConfig = ({ input }: Call) => {
  // A request that names no API gets the settings for addresses.
  const api = input.text('apiUrl') || 'address'
  // `Object.hasOwn` rejects inherited names such as `toString`, which `in` would accept, and so
  // makes the cast to `MapApi` correct.
  return Object.hasOwn(mapKeys, api) ? mapConfig(api as MapApi) : refuse('没有该类型的地图配置')
}

export const routes: Routes = {
  'POST /v1/rededa/mapconfig/getMapConfig': getMapConfig,
  'GET /v1/rededa/mapconfig/getMapConfig': getMapConfig,
  'GET /v1/rededa/mapconfig/index': () => [mapConfig('address')],

  'POST /v1/common/checksitecity': () => siteCity(defaultCity),
  'POST /v1/common/accordingCityNameSelectCityId': ({ input }) => {
    const name = input.text('cityname')
    return siteCity(cityNamed(name) ?? refuse(`${name}暂未开通服务`))
  },
  'POST /v1/rededa/sitecity/index': () => cities.map(({ level: _, ...city }) => city),

  'GET /v1/common/getRededaSiteCity': (call) => {
    // An address id of 0 counts as none, and the level then comes from `cityid`. Otherwise the
    // address decides and `cityid` is ignored.
    const address = call.input.number('address_id')
    return { level: address ? levelAt(address, call) : levelOf(call.input.number('cityid')) }
  },
  'GET /v1/common/siteCityList': ({ input }) =>
    cities.filter(({ level }) => level === input.number('level')).map(({ name }) => ({ name })),
}
