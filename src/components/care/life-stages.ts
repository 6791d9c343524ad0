import { oss } from '@/common/images'

/** A stage in the life of a cat. */
interface LifeStage {
  id: number
  name: string
  /** The age at this stage, and advice for it. */
  con1: string
  con2: string
  /** A recommended service. */
  crad?: { tag: string; tit: string; con: string; imgUrl: string }
}

const crad = (con: string) => ({
  tag: '工具推荐',
  tit: '在线问诊',
  con,
  imgUrl: oss('/uploads/image/service/block_1.png'),
})

export const stageList: LifeStage[] = [
  { name: '诞生日', con1: '出生当天', con2: '保持温暖，让它尽早喝到初乳' },
  { name: '离乳期', con1: '3周到8周', con2: '从奶糕慢慢过渡到幼猫粮', crad: crad('断奶时拉肚子？问问兽医') },
  { name: '幼猫期', con1: '2个月到4个月', con2: '完成疫苗和第一次驱虫' },
  { name: '换牙期', con1: '4个月到6个月', con2: '准备磨牙玩具，留意双排牙', crad: crad('牙龈红肿？问问兽医') },
  { name: '发情期', con1: '6个月到8个月', con2: '关好门窗，别让它独自外出' },
  { name: '绝育期', con1: '6个月到12个月', con2: '术前体检，术后戴好伊丽莎白圈' },
  { name: '青年期', con1: '1岁到3岁', con2: '精力旺盛，每天陪它玩一会儿' },
  { name: '成年期', con1: '3岁到7岁', con2: '控制体重，每年体检一次' },
  { name: '老年期', con1: '7岁以后', con2: '换成老年粮，每半年体检一次' },
].map((stage, id) => ({ id, ...stage }))
