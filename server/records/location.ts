import type { ServiceCityRow } from '../../src/types/location'

/** The cities in which the platform offers its services. */

export interface ServiceCity extends ServiceCityRow {
  /** Cards are only valid in cities of the same level. */
  level: number
}

const cityRow = (cityid: number, shortname: string, pinyin: string, level: number, hot = 0): ServiceCity => ({
  cityid,
  name: `${shortname}市`,
  shortname,
  pinyin,
  hot,
  level,
})

export const cities = [
  cityRow(1, '上海', 'shanghai', 1, 1),
  cityRow(2, '北京', 'beijing', 1, 1),
  cityRow(3, '杭州', 'hangzhou', 2, 1),
  cityRow(4, '广州', 'guangzhou', 1, 1),
  cityRow(5, '深圳', 'shenzhen', 1, 1),
  cityRow(6, '成都', 'chengdu', 2, 1),
  cityRow(7, '南京', 'nanjing', 2, 1),
  cityRow(8, '武汉', 'wuhan', 2, 1),
  cityRow(9, '苏州', 'suzhou', 2, 1),
  cityRow(10, '西安', 'xian', 2),
  cityRow(11, '重庆', 'chongqing', 2),
  cityRow(12, '长沙', 'changsha', 2),
  cityRow(13, '天津', 'tianjin', 2),
  cityRow(14, '郑州', 'zhengzhou', 2),
  cityRow(15, '青岛', 'qingdao', 2),
  cityRow(16, '宁波', 'ningbo', 2),
  cityRow(17, '合肥', 'hefei', 2),
  cityRow(18, '厦门', 'xiamen', 2),
  cityRow(19, '福州', 'fuzhou', 3),
  cityRow(20, '济南', 'jinan', 3),
  cityRow(21, '大连', 'dalian', 3),
  cityRow(22, '沈阳', 'shenyang', 3),
  cityRow(23, '无锡', 'wuxi', 3),
  cityRow(24, '佛山', 'foshan', 3),
  cityRow(25, '东莞', 'dongguan', 3),
  cityRow(26, '昆明', 'kunming', 3),
  cityRow(27, '珠海', 'zhuhai', 3),
  cityRow(28, '哈尔滨', 'haerbin', 3),
  cityRow(29, '石家庄', 'shijiazhuang', 3),
  cityRow(30, '南宁', 'nanning', 3),
  cityRow(31, '贵阳', 'guiyang', 3),
  cityRow(32, '温州', 'wenzhou', 3),
]

export const defaultCity = cities[0]!

export const cityNamed = (name: string) => cities.find((city) => name === city.name || name === city.shortname)

/**
 * Returns the level of a city. An app that doesn't know its city sends an id that isn't on the list, which counts as
 * the default city.
 */
export const levelOf = (cityid: number) => (cities.find((city) => city.cityid === cityid) ?? defaultCity).level
