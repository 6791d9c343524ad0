import type { ServiceCityRow } from '../../src/types/location'

/** The cities in which the platform offers its services. */

export interface ServiceCity extends ServiceCityRow {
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

export const cities = [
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

export const defaultCity = cities[0]!

export const cityNamed = (name: string) => cities.find((city) => name === city.name || name === city.shortname)

/** The app asks for a city that isn't on the list when it doesn't know its own: the default one answers. */
export const levelOf = (cityid: number) => (cities.find((city) => city.cityid === cityid) ?? defaultCity).level
