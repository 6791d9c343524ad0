import type { MapApi, MapConfig, ServiceCityRow, SiteCity } from '../../src/types/location'
import { refuse } from '../base/call'
import { mapKeys, mapWebKey } from '../outside/map'
import { addresses } from '../records/address'
import type { Call, Routes } from '../records/call'

interface ServiceCity extends ServiceCityRow {
  /** Cards hold in the cities of their own level. */
  level: number
}

const row = (cityid: number, shortname: string, pinyin: string, level: number, hot = 0): ServiceCity => ({
  cityid,
  name: `${shortname}市`,
  shortname,
  pinyin,
  hot,
  level,
})

const cities = [
  row(1, '上海', 'shanghai', 1, 1),
  row(2, '北京', 'beijing', 1, 1),
  row(3, '杭州', 'hangzhou', 2, 1),
  row(4, '广州', 'guangzhou', 1, 1),
  row(5, '深圳', 'shenzhen', 1, 1),
  row(6, '成都', 'chengdu', 2, 1),
  row(7, '南京', 'nanjing', 2, 1),
  row(8, '武汉', 'wuhan', 2, 1),
  row(9, '苏州', 'suzhou', 2, 1),
  row(10, '西安', 'xian', 2),
  row(11, '重庆', 'chongqing', 2),
  row(12, '长沙', 'changsha', 2),
  row(13, '天津', 'tianjin', 2),
  row(14, '郑州', 'zhengzhou', 2),
  row(15, '青岛', 'qingdao', 2),
  row(16, '宁波', 'ningbo', 2),
  row(17, '合肥', 'hefei', 2),
  row(18, '厦门', 'xiamen', 2),
  row(19, '福州', 'fuzhou', 3),
  row(20, '济南', 'jinan', 3),
  row(21, '大连', 'dalian', 3),
  row(22, '沈阳', 'shenyang', 3),
  row(23, '无锡', 'wuxi', 3),
  row(24, '佛山', 'foshan', 3),
  row(25, '东莞', 'dongguan', 3),
  row(26, '昆明', 'kunming', 3),
  row(27, '珠海', 'zhuhai', 3),
  row(28, '哈尔滨', 'haerbin', 3),
  row(29, '石家庄', 'shijiazhuang', 3),
  row(30, '南宁', 'nanning', 3),
  row(31, '贵阳', 'guiyang', 3),
  row(32, '温州', 'wenzhou', 3),
]

const defaultCity = cities[0]!

const siteCity = ({ cityid, name, shortname }: ServiceCity): SiteCity => ({ cid: cityid, name, shortname })
const cityNamed = (name: string) => cities.find((city) => name === city.name || name === city.shortname)

/** The app asks for a city that isn't on the list when it doesn't know its own: the default one answers. */
const levelOf = (cityid: number) => (cities.find((city) => city.cityid === cityid) ?? defaultCity).level

/** Level 0, in which no card holds, for an address outside the service cities. */
function levelAt(id: number, { user }: Call): number {
  const saved = addresses().find((address) => address.id === id && address.user_id === user.id)
  return cityNamed((saved ?? refuse('地址不存在')).city)?.level ?? 0
}

const mapConfig = (api: MapApi): MapConfig => ({
  id: Object.keys(mapKeys).indexOf(api) + 1,
  platform: 2,
  webkey: mapWebKey,
  wechatminiprogramskey: mapKeys[api],
})

const getMapConfig = ({ input }: Call) => {
  const api = input.text('apiUrl') || 'address'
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
  'POST /v1/rededa/sitecity/index': () => cities,

  'GET /v1/common/getRededaSiteCity': (call) => {
    const address = call.input.number('address_id')
    return { level: address ? levelAt(address, call) : levelOf(call.input.number('cityid')) }
  },
  'GET /v1/common/siteCityList': ({ input }) =>
    cities.filter(({ level }) => level === input.number('level')).map(siteCity),
}
