/** Names for the made-up streets and places of the map. */

const avenues =
  '中山 人民 解放 建设 文化 和平 新华 学府 花园 延安 长江 黄河 友谊 胜利 光明 迎宾 体育 科技 民主 团结 朝阳 北京 天山 太湖 泰山 珠江 东风 红旗 前进 复兴 中兴 钟楼 江南 湖滨 世纪 创新 凤凰 龙山 玉泉 望江'.split(
    ' ',
  )
const firstCharacters = [...'安宝长成春德定东丰福富高光桂汉和恒华怀嘉建金锦景静康乐丽灵茂']
const secondCharacters = [...'平昌发辉惠吉江林岭明宁祥兴秀阳益银永玉源云泽珍正志竹颐桥苑溪']
const homes =
  '翠苑 梧桐 锦绣 阳光 丽景 金桂 紫荆 碧水 绿洲 书香 嘉和 景园 万和 海棠 兰亭 香樟 月湖 都市 江畔 云栖 水岸 星河 枫林 橡树 四季 御景 清风 滨水 名仕 玉兰'.split(
    ' ',
  )
const homeKinds = ['花园', '小区', '新村', '公寓', '家园', '苑', '名邸', '雅苑']

const pick = <T>(list: readonly T[], at: number) => list[((at % list.length) + list.length) % list.length]!

/** Returns the base name of a main street. Nearby streets have different names. */
export const avenue = (city: number, upright: boolean, line: number) =>
  pick(avenues, line + city * 7 + (upright ? 0 : 20))

/** Returns the base name of a side street. It is unique within seven kilometres. */
export function lane(across: number, down: number, at: number): string {
  const place = (((across % 7) + 7) % 7) * 8 + (((down % 8) + 8) % 8)
  const number = ((place * 16 + (at % 16)) * 389) % 900
  return pick(firstCharacters, number) + pick(secondCharacters, Math.floor(number / 30))
}

/** Returns the name of a housing estate. It is unique within four kilometres. */
export function homesName(across: number, down: number, at: number): string {
  const place = (((across % 4) + 4) % 4) * 4 + (((down % 4) + 4) % 4)
  const number = ((place * 15 + (at % 15)) * 77) % 240
  return pick(homes, number) + pick(homeKinds, Math.floor(number / 30))
}

/** Well-known rivers and lakes by the city's code. */
export const waters: Record<string, [river: string, lake: string]> = {
  1101: ['永定河', '昆明湖'],
  1201: ['海河', '水上公园湖'],
  2101: ['浑河', '南湖'],
  2301: ['松花江', '太阳湖'],
  3101: ['黄浦江', '淀山湖'],
  3201: ['长江', '玄武湖'],
  3205: ['京杭大运河', '金鸡湖'],
  3301: ['钱塘江', '西湖'],
  3302: ['甬江', '月湖'],
  3501: ['闽江', '西湖'],
  4101: ['贾鲁河', '龙湖'],
  4201: ['长江', '东湖'],
  4301: ['湘江', '年嘉湖'],
  4401: ['珠江', '流花湖'],
  4501: ['邕江', '南湖'],
  5001: ['长江', '照母湖'],
  5101: ['锦江', '兴隆湖'],
  5301: ['盘龙江', '滇池'],
  6101: ['浐河', '曲江池'],
}
