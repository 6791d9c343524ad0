/*
 * Produces the reviews of all services, followed by a fixed set for one product. For each service,
 * countOf gives the number of reviews, and each review gets its own generator, from which score,
 * pictures, author and sitter are drawn. The score then decides in text whether a complaint, a
 * short remark or a combination of sentences is used, and familyOf supplies details that suit the
 * category. Results are the same on each call as long as the catalogue doesn't change.
 */
import { seededRandom } from '../base/seeded-random'
import { services, scenes } from './catalogue'

/** Reviews by pet owners. Most are combined from two or three sentences. {宠} is replaced by the pet's name. */

interface SeededReview {
  goods_id: number
  /** Number of the author in the list of members. */
  writer: number
  isAnonymous: boolean
  /** Number of the sitter, if there was one. */
  sitter?: number
  /**
   * Can be a fraction. Within a service the reviews run from newest to oldest: they are 1.3 days
   * apart, and the random part stays below one day.
   */
  daysAgo: number
  score: number
  content: string
  images: string[]
  up: number
}

const openings = [
  '第三次约了，一如既往地放心。',
  '临时出差，前一天晚上才下单，没想到还能约上。',
  '第一次用上门服务，本来挺忐忑的。',
  '朋友推荐来的，果然没让人失望。',
  '回老家一周，全程交给伴宠师。',
  '准时到的，进门先套鞋套、洗手消毒，细节很加分。',
  '提前一天就来加好友确认注意事项。',
  '比约定时间早到了几分钟，先在门口发消息问能不能进。',
  '对比了好几家，最后还是选了这里。',
  '我是备注写得特别长的那种家长，伴宠师一条一条都照做了。',
  '说话很温柔，{宠}一点都没躲。',
  '年卡用户了，基本每个月都会约。',
  '加班到十点，幸好有人帮忙。',
  '给爸妈家的毛孩子约的，老人家也说好。',
]

const closings = [
  '下次还找同一位。',
  '已经推荐给同事了。',
  '价格也合理，会一直用。',
  '出门终于不用一直盯着监控了。',
  '五星好评，值得。',
  '希望一直保持这个水准。',
  '过年那几天也提前约好啦。',
  '感谢伴宠师，辛苦了！',
  '回家看到{宠}状态很好，安心。',
  '收藏了，以后出差就靠你们。',
]

/**
 * These stand alone, without an opening or a closing.
 */
const short = [
  '很好，准时又细心。',
  '放心。',
  '非常满意，会回购。',
  '服务专业，沟通顺畅👍',
  '{宠}很喜欢这位小姐姐。',
  '省心，推荐。',
  '一切顺利，谢谢。',
  '没得说，五星。',
  '反馈及时，照片拍得也好看。',
  '挺好的，已经约了下一次。',
]

/**
 * The record of details below needs a list for each of these, so the type checker reports a new
 * family without sentences.
 */
type Family = 'cat' | 'dog' | 'small' | 'walk' | 'wash' | 'board' | 'health' | 'transport' | 'lesson' | 'card'

/** Sentences about the service for each kind of service. */
const details: Record<Family, string[]> = {
  cat: [
    '{宠}平时见人就躲床底，这次居然出来蹭了伴宠师的裤腿，视频我来回看了好几遍。',
    '猫砂铲得很干净，连盆边结块都擦了，还顺手把垃圾带下了楼。',
    '发现水碗里有毛，主动洗了三个碗换上新水。',
    '每次到家先拍门锁，走之前再拍一次关好的门窗，钥匙交出去也踏实。',
    '喂完还陪玩了半小时逗猫棒，{宠}累得直接躺平。',
    '两只猫分开喂，谁吃了多少克都写在反馈里。',
    '便便偏软，伴宠师第一时间拍照问我要不要调粮，太细心了。',
    '自动喂食器卡粮了，视频连线帮我修好，不然{宠}要饿一天。',
    '梳了满满一团毛，还把沙发上的也粘干净了。',
    '空调突然跳闸，伴宠师发现后帮忙合上，还多待了一会儿确认温度。',
    '罐头热到微温再给，{宠}全部舔光。',
    '给{宠}滴眼药水很熟练，没有硬来，分两次滴完的。',
    '照片拍了好几张，从进门到离开都有，看得清清楚楚。',
    '家里三个猫砂盆都铲了，补砂也补到我标的那条线。',
    '{宠}认生哈气，伴宠师就坐在地上安静等，十几分钟后自己过来闻手。',
    '还帮我把阳台晾的衣服收了，下雨前刚好。',
    '换粮期按我说的比例兑的，称重照片都拍了。',
    '临走给{宠}留了点化毛膏，记得特别清楚。',
    '找不到猫的时候没有乱翻柜子，先问我常躲哪里，很尊重人。',
    '走的时候把逗猫棒收进抽屉，怕{宠}误吞绳子，这点很专业。',
    '四天服务是同一个人来的，{宠}第三天已经在门口等了。',
    '饮水机滤芯该换了也提醒我，还拍了旧滤芯给我看。',
    '反馈写得像小作文，吃饭、喝水、如厕、心情都有。',
    '{宠}绝育后第五天，伴宠师帮忙看了伤口，发了清晰的照片。',
    '猫抓板碎屑都扫了，回家地上干干净净。',
    '冰箱里的生骨肉提前化冻，时间卡得刚刚好。',
  ],
  dog: [
    '先喂饭，过了四十分钟才带下楼，怕胃扭转，真的懂狗。',
    '{宠}护食，伴宠师放下碗就退开，没有逗它。',
    '下楼二十分钟，便便都捡了，拍照给我看颜色正常。',
    '回来擦了四只脚和肚子，毛巾还帮忙洗了晾上。',
    '{宠}拉着往前冲，伴宠师用停走的办法，一会儿就不冲了。',
    '尿垫换成新的，旧的打包带走。',
    '水喝得少，就在饭里兑了点温水，{宠}吃得很香。',
    '雨天给穿了雨衣，回来吹干了才走。',
  ],
  small: [
    '粮和水都换成新鲜的，底盘也冲洗过，一点味道都没有。',
    '动作很轻，没有吵醒白天睡觉的{宠}。',
    '加热灯的定时坏了，帮我手动开关，还记下了温度。',
    '食物洗净擦干再给，连我自己都没这么讲究。',
    '本来担心没人会照顾小宠，没想到比我还懂它的习性。',
    '{宠}胆子小，伴宠师先把手放在旁边让它闻，等它放松了才清理。',
  ],
  walk: [
    '走了三公里多，全程牵绳，{宠}回家倒头就睡。',
    '过马路收短牵引绳，遇到别的狗先绕开，很稳。',
    '{宠}平时爆冲，这次视频里居然走在人旁边。',
    '大热天选了树荫多的路线，中途还停下来喂水。',
    '捡便袋自己带的，小区邻居都夸。',
    '四十多斤的{宠}也拉得住，胸背带检查了两遍才出门。',
    '遛完检查了脚垫和耳朵，找到一只蜱虫，及时处理了。',
    '傍晚下班高峰也准时，{宠}没有憋尿。',
    '路上遇到流浪猫，伴宠师早早换了方向，没让{宠}激动起来。',
    '教了我一个换边走的口令，回家试了真管用。',
  ],
  wash: [
    '自带热水器和吸水毛巾，洗完浴室比原来还干净。',
    '{宠}怕吹风机，用的是低噪的，先吹屁股再慢慢往前。',
    '耳朵里的耳垢清得很仔细，给我看了棉片。',
    '毛吹得蓬蓬的，摸起来像棉花糖。',
    '打结的地方一点点梳开，没有直接剪掉。',
    '脚底毛修圆了，走木地板不打滑了。',
    '造型先发图跟我确认，剪出来和照片一样。',
    '洗澡时发现皮肤有一块红，建议先去看医生再做造型，没有硬推销。',
    '指甲修得圆滑，一滴血都没出，{宠}还拿到了小零食。',
  ],
  board: [
    '每天的视频从不落下，{宠}睡在沙发上比在家还自在。',
    '去接的时候{宠}还不想走，有点吃醋。',
    '住了九天，体重只多了二两，毛也很顺。',
    '家里很干净，没有笼子，疫苗本核对得很认真。',
    '{宠}第一晚有点叫，伴宠师陪着睡的客厅。',
    '带了自己的粮和小毯子，伴宠师都按原来的习惯放好。',
    '每天遛三次，便便照片都有。',
    '还和伴宠师家的老猫成了朋友，发来并排晒太阳的照片。',
  ],
  health: [
    '喂药一次就成功，我自己每次都要折腾半小时。',
    '皮下补液手法很稳，全程在安抚{宠}。',
    '陪诊的时候把医生的话都记成文字发给我，检查单也拍齐了。',
    '{宠}十四岁了，翻身按摩都很轻，还提醒我换更厚的垫子。',
    '半夜胃口不好，伴宠师第二天一早就来复查体温。',
    '核对了两遍剂量才喂，专业。',
  ],
  transport: [
    '上海到成都，每到一个服务区都有消息。',
    '检疫证明代办好了，航空箱尺寸也提前量过。',
    '司机师傅中途停了三次让{宠}喝水上厕所。',
    '落地四十分钟就送到家门口，{宠}精神很好。',
    '对比了三家报价，选了中间的，服务很踏实。',
    '路上堵车晚到一小时，但一直有人跟我说进度。',
  ],
  lesson: [
    '扑人的毛病两次课就好了大半，关键是教会了我怎么配合。',
    '老师不打不骂，全程用零食引导，{宠}很开心。',
    '每节课都有视频和作业，跟着练就行。',
    '拍照很会逗，抓到了{宠}歪头那一下，全家都换了头像。',
    '精修没有磨皮过头，毛的质感还在。',
    '布景很用心，还带了小蛋糕道具。',
  ],
  card: [
    '算下来每次便宜不少，平时出差多的建议直接买卡。',
    '次数清清楚楚，下单自动抵扣，不用自己算。',
    '年卡已经省回本了，客服回复也快。',
    '可以指定同一位伴宠师，这点最满意。',
  ],
}

const medium = [
  '整体还可以，就是到得比约定晚了二十分钟，提前说一声就更好了。',
  '服务没问题，反馈的照片有点糊，希望下次拍清楚些。',
  '猫砂铲了，但地上漏了一点没扫，其他都好。',
  '喂得很认真，不过视频只有一段，家长还是想多看看。',
  '中规中矩，{宠}没有特别亲近，可能需要再熟悉熟悉。',
  '换了一位伴宠师，注意事项又说了一遍，希望能固定同一位。',
  '节假日价格偏高，服务本身是好的。',
  '沟通有点慢，下午发的消息晚上才回。',
]

/**
 * For scores of 1 and 2.
 */
const poor = [
  '约的十点，十一点半才到，{宠}饿得一直叫。客服退了一半的钱，态度还行。',
  '备注里写了不要开阳台门，还是开了，幸好{宠}没有跑出去。',
  '只待了十五分钟就走了，说好的三十分钟。后来平台补了一次服务。',
  '水碗没有换，回家看到上面飘着毛，有点失望。',
  '临时取消，害我改了车票，希望派单能更稳一些。',
]

const names = [
  '奶盖',
  '年糕',
  '团子',
  '豆豆',
  '咪咪',
  '可乐',
  '布丁',
  '麻薯',
  '芝麻',
  '花卷',
  '糯米',
  '皮皮',
  '雪球',
  '七七',
]

/**
 * The keys are categories without their last two digits: 1401 and 1402 both belong to 14.
 */
const families: Record<number, Family> = {
  11: 'cat',
  12: 'walk',
  13: 'wash',
  14: 'board',
  15: 'cat',
  16: 'health',
  17: 'transport',
  18: 'lesson',
  19: 'card',
  27: 'cat',
}
/**
 * Exact categories go first, because 1102 and 1103 would otherwise count as 11 and get sentences
 * about cats. 1101 does so on purpose of the table, and a category without an entry, such as 2001,
 * also falls back to 'cat'.
 */
const familyOf = (category: number): Family =>
  ({ 1102: 'dog' as const, 1103: 'small' as const })[category] ?? families[Math.floor(category / 100)] ?? 'cat'

/** The number of reviews by the id of the service. */
const counts: Record<number, number> = {
  1: 326,
  11: 128,
  4: 96,
  17: 74,
  15: 58,
  22: 47,
  31: 39,
  3: 35,
  21: 28,
  32: 22,
  7: 3,
}
/**
 * A service that is off the shelf has 6 reviews, even if it is listed above. Those without an
 * entry get 0 to 18 depending on the id: 20 gives one review, and 38 gives none.
 */
const countOf = (id: number) =>
  services.find((service) => service.id === id)?.isOffShelf ? 6 : (counts[id] ?? id % 19)

/**
 * Expects a score from 1 to 5 and leaves {宠} in the result, which the caller replaces. Details and
 * complaints follow the index instead of a roll, so a list is used up before it repeats: review 10
 * with a score of 3 takes the third of the eight medium texts.
 */
function text(family: Family, score: number, at: number, roll: (sides: number) => number): string {
  const pick = (lines: string[]) => lines[roll(lines.length)]!
  if (score === 3) return medium[at % medium.length]!
  if (score < 3) return poor[at % poor.length]!
  // One in six of the good reviews is short.
  if (roll(6) === 0) return pick(short)
  // Neighbouring reviews have different details.
  const detail = details[family][at % details[family].length]!
  // Opening and closing are each present in half of the cases, so about a quarter of these reviews
  // consist of the detail alone.
  return [roll(2) ? pick(openings) : '', detail, roll(2) ? pick(closings) : ''].join('')
}

/**
 * Authors have the numbers 0 to 39, in the example reviews as well.
 */
const WRITER_COUNT = 40
/**
 * Sitters have the numbers 0 to 7. As 0 is a real sitter, only a missing number means that there
 * was none.
 */
const SITTERS = 8

const serviceReviews = (): SeededReview[] =>
  services.flatMap(({ id, category }) =>
    Array.from({ length: countOf(id) }, (_, at) => {
      // Seeds of different services don't overlap while a service has at most 1000 reviews. A
      // higher count adds older reviews and leaves the existing ones as they are.
      const roll = seededRandom(id * 1000 + at)
      const luck = roll(100)
      // Of 100 values, 86 give five stars, 7 give four and 4 give three. The last three values,
      // 97, 98 and 99, give 2, 1 and 2 stars.
      const score = luck < 86 ? 5 : luck < 93 ? 4 : luck < 97 ? 3 : 1 + (luck % 2)
      const places = scenes[category] ?? []
      // About 40 percent of the reviews have pictures where the category has scenes. The number
      // never exceeds the number of scenes, so going round the list doesn't use an entry twice.
      const pictures = places.length && roll(10) < 4 ? 1 + roll(Math.min(5, places.length)) : 0
      // The fallback to 1 avoids a roll among zero sides. With three scenes, a start at 2 and two
      // pictures, the review shows the entries 2 and 0.
      const firstPicture = roll(places.length || 1)
      return {
        goods_id: id,
        writer: roll(WRITER_COUNT),
        isAnonymous: roll(9) === 0,
        sitter: roll(SITTERS),
        daysAgo: at * 1.3 + roll(24) / 24,
        score,
        content: text(familyOf(category), score, at, roll).replaceAll('{宠}', names[roll(names.length)]!),
        images: Array.from(
          { length: pictures },
          (_, place) => `/uploads/scene/${places[(firstPicture + place) % places.length]}.png`,
        ),
        up: roll(4) ? roll(12) : roll(90),
      }
    }),
  )

/** Id of the cat food that the app shows as a sample. It isn't sold, but some users got it from their sitters. */
const EXAMPLE_GOODS = 65
/**
 * These texts are used as they are, without replacing a pet's name. The pictures are numbers of
 * scenes, and new entries at the end leave the derived values of the others unchanged.
 */
const exampleReviews: [score: number, content: string, pictures: number[], sitter?: number][] = [
  [5, '伴宠师上门时顺路带来的，省得自己扛，奶盖第一顿就吃光了。', [1, 8, 24], 0],
  [5, '颗粒大小刚好，换粮七天没有软便。', []],
  [4, '猫咪爱吃，就是包装被压得有点皱，里面没有破。', [5]],
  [5, '生产日期很新鲜，伴宠师还帮忙倒进了储粮桶。', [], 2],
  [3, '吃了两天就不太感兴趣了，可能是不喜欢鱼味。', []],
  [5, '第三次回购，毛色比以前亮。', [22, 30]],
  [4, '味道不重，封口条很好用。', []],
  [2, '等了两天才送到，客服解释是路上堵车。', []],
  [5, '老猫牙口不好也嚼得动。', []],
  [5, '性价比不错，送的试吃装也很实在。', [8]],
  [5, '家里三只猫抢着吃，下次买大包。', []],
]

/**
 * The list is grouped by service, so it isn't sorted by age as a whole. Author, age and likes of
 * the examples follow from their place: the third one has author 14, is 5.6 days old and has 10
 * likes. The steps of 7 give eleven different authors.
 */
export const seededReviews = (): SeededReview[] => [
  ...serviceReviews(),
  ...exampleReviews.map(([score, content, pictures, sitter], at) => ({
    goods_id: EXAMPLE_GOODS,
    writer: (at * 7) % WRITER_COUNT,
    isAnonymous: at === 4,
    sitter,
    daysAgo: at * 2.6 + 0.4,
    score,
    content,
    images: pictures.map((number) => `/uploads/scene/${number}.png`),
    up: (at * 5) % 13,
  })),
]
