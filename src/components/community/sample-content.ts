/*
 * Builds fixed posts, grouped topics and one circle when the module loads. Small helper functions
 * fill in the repeated parts, and picture addresses go through `oss` with the size to request. The
 * posts also serve as a source for the club and the sample post, which pick entries by position.
 */
import { oss } from '@/common/images'
import type { PostCard } from '@/types/community'

/** Sample content of the community: its posts, its topics and a circle. */

const post = (picture: string, title: string, auth: string, like: number): PostCard => ({
  thumb: oss(`/uploads/${picture}.png`, 180, 240),
  title,
  avatar: '',
  auth,
  like,
})

/**
 * Order matters up to the seventh entry: the club takes pictures from positions 1, 2, 3 and 6, and
 * the sample post takes the first four pictures and the titles at 0 and 1. New entries belong at
 * the end.
 */
export const datalist: PostCard[] = [
  post('scene/8', '今日份云吸猫，治愈一整天', '橘子汽水', 2365),
  post('scene/2', '周末遛狗路线｜绕着湖边走一圈刚刚好', '阿布的铲屎官', 1208),
  post('scene/24', '猫爬架放在窗边，家里的沙发终于保住了', '小雨不打伞', 864),
  post('scene/6', '第一次在家给狗狗洗澡，全家都湿透了', '汤圆妈', 3012),
  post('scene/15', '三岁生日快乐！自己做的无糖宠物蛋糕', '橘子汽水', 956),
  post('scene/9', '周末遛狗路线｜绕着湖边走一圈刚刚好', '阿布的铲屎官', 731),
  post('scene/5', '今日份云吸猫，治愈一整天', '小雨不打伞', 1540),
  post('scene/28', '雪橇犬夏天怎么降温？三个亲测有效的办法', '哈士奇收容所', 2087),
  post('scene/25', '领养代替购买，它到家的第一百天', '流浪猫小站', 4126),
  post('scene/12', '第一次在家给狗狗洗澡，全家都湿透了', '一只柯基', 618),
]

interface Topic {
  title: string
  participants: string
  tip: string
}

/**
 * Without arguments all three texts are empty strings, which gives a blank topic.
 */
const topic = (title = '', participants = '', tip = ''): Topic => ({ title, participants, tip })
/**
 * A function rather than a shared array, so that each group owns its three blank topics and a
 * change to one leaves the others alone.
 */
const sampleTopics = () => [topic(), topic(), topic()]

export const typelist: { name: string; list: Topic[] }[] = [
  {
    name: '官方推荐',
    list: [
      topic('我家宠物的年度关键词', '4215人参与', '总结这一年，你的关键词是什么？'),
      topic('第一次请伴宠师上门', '2860人参与', '说说钥匙交接、上门照片和它的反应'),
      topic('出门旅行，它怎么办', '1932人参与', '寄养、上门喂养还是带它一起走'),
    ],
  },
  { name: '搞笑激萌', list: sampleTopics() },
  {
    name: '萌宠日常',
    list: [
      topic('睡姿大赏', '6380人参与', '拍下它最离谱的一次睡姿'),
      topic('开饭前五分钟', '3517人参与', '听见猫粮袋子响，它是什么表情'),
      topic('和它一起下班回家', '2274人参与', '推开门的那一刻，最治愈'),
    ],
  },
  ...['宠届百科', '好物种草', '宠友扎堆', '救助互助', '往期精选'].map((name) => ({ name, list: sampleTopics() })),
]

export const circle = {
  image: oss('/uploads/scene/30.png', 120, 120),
  name: '一起吸猫俱乐部',
  participants: '3256人参与',
  location: '上海',
  tags: ['猫圈1', '猫圈2', '猫圈3'],
  energy: 8640,
}
