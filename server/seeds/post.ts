/*
 * Builds a repeatable list of posts from a seeded generator, so the same people give the same
 * posts again. seededPosts chooses a writer for each index, and write then draws topic, type,
 * text, pictures, goods and comments for that person. The index also sets the id and the age, so
 * the list comes out newest first without sorting, with the live stream's post in front.
 * likedPosts works out ids from COUNT alone and doesn't look at the posts.
 */
import type { FindPostState, FindPostType } from '../../src/types/post'
import { seededRandom } from '../base/seeded-random'
import { seededLive } from './live'

/** A thousand posts by a few dozen people, combined from fewer texts. {宠} is replaced by the author's pet. */

export interface SeededPost {
  id: number
  user_id: number
  type: FindPostType
  state: FindPostState
  daysAgo: number
  content: string
  images: string[]
  /** File name of a video on the CDN. */
  film?: string
  /** Id of the live stream that the post announces. */
  live_id?: number
  /**
   * Empty for activities. Other written posts take the topic's list from a random place to its
   * end, so at least one id remains: with five goods and a roll of 3, the last two.
   */
  goods_ids: number[]
  /** Number of additional likes. */
  up: number
  views: number
  /**
   * The first comment is as old as the post and later ones are newer: for a post of 10 days they
   * are 10, 8 and about 6.7 days old.
   */
  comments: { user_id: number; content: string; daysAgo: number }[]
}

interface Topic {
  /** Name of the scene in the pictures of the posts. */
  scene: string
  /**
   * A topic without a film can't become a video.
   */
  film?: string
  /** Ids of suitable goods. */
  goods: number[]
  /**
   * Used only as the text of videos.
   */
  titles: string[]
  texts: string[]
}

const eating: Topic = {
  scene: 'eat',
  film: 'feed-cat',
  goods: [1, 3, 4, 11, 12],
  titles: ['开饭前五分钟的表情管理', '挑食星人终于光盘了', '换粮第七天，记录一下', '减肥计划第三周'],
  texts: [
    '{宠}听见罐头响，从三楼冲到厨房只用了两秒。平时喊它名字怎么没这个速度。',
    '新旧粮按三七、五五、七三慢慢换，{宠}的便便一直很正常。着急直接换真的会拉肚子。',
    '把饭碗垫高了五厘米，{宠}吃完再也不吐了。早知道这么简单，前两年就该换。',
    '湿粮加温水，一天能多喝小半碗水。{宠}从不爱喝水到现在会自己来催。',
    '称了一下，{宠}比上个月轻了两百克。每顿用秤，不靠手感，是我学到的最重要的事。',
    '冻干掰碎撒在粮上面，吃得最快的一次，三分钟见底，还把碗推到了客厅。',
  ],
}

const napping: Topic = {
  scene: 'nap',
  goods: [8, 9, 10],
  titles: ['睡姿大赏，本周冠军出炉', '周末就是要一起赖床', '买了新窝，它睡在纸箱里', '午睡监督员上岗'],
  texts: [
    '{宠}最近爱上了四脚朝天，叫都叫不醒。查了一下，说明它觉得家里很安全。',
    '花了大几十买的新窝，{宠}闻了闻，转身睡进了快递箱。把旧毛毯垫进去以后，它终于肯搬家了。',
    '下午三点的太阳刚好照到沙发，{宠}会跟着光一点一点挪。我也想过这样的日子。',
    '打呼噜的声音比我爸还大。问过医生，鼻子短的孩子要注意体重和室温。',
    '降温了，给{宠}加了一层垫子，早上它罕见地没有六点来踩我脸。',
  ],
}

const playing: Topic = {
  scene: 'play',
  film: 'play-cat',
  goods: [15, 16, 17],
  titles: ['每天十五分钟，晚上不再跑酷', '一块钱的快乐', '它学会自己开抽屉了', '玩具测评：活过三天算我输'],
  texts: [
    '睡前陪玩十五分钟再加一顿小夜宵，{宠}半夜终于不跑酷了。坚持两周见效，亲测。',
    '买了五样玩具，{宠}最爱的是瓶盖。记得挑大一点的，别让它吞下去。',
    '逗猫棒用完一定要收起来，绳子误食很危险。{宠}已经学会蹲在抽屉前等了。',
    '藏了十颗零食在家里，{宠}找了二十分钟，比遛弯还累。下雨天可以试试。',
    '玩着玩着突然停下来看我，那个眼神，是在等我捡球。到底是谁在陪谁玩。',
  ],
}

const bathing: Topic = {
  scene: 'bath',
  goods: [18, 19, 20],
  titles: ['洗完澡小了一半', '在家洗澡全记录，附避坑', '掉毛季生存指南', '第一次自己剪指甲'],
  texts: [
    '先梳毛再下水，水温三十八度，耳朵塞棉花。{宠}今天全程只骂了两句，进步很大。',
    '{宠}洗完澡我才发现，原来它的脸只有这么小。吹毛的时候舒服得睡着了。',
    '换季一天梳两次，每次五分钟，沙发上的毛少了一大半。梳下来的毛可以再做一只{宠}。',
    '剪指甲只剪透明的尖尖，一次两只爪子，剪完给零食。{宠}现在会自己把手递过来。',
    '浴室地上铺一块毛巾，脚不打滑就不慌。这个小办法救了我和{宠}。',
  ],
}

const vet: Topic = {
  scene: 'vet',
  goods: [23, 21, 22],
  titles: ['体检报告出来了', '带它去打疫苗，记录一下花费', '喂药的正确姿势', '绝育第七天'],
  texts: [
    '{宠}年度体检一切正常，就是牙结石有点多。医生说从每周刷两次牙开始，不着急。',
    '喂药的办法：药片藏在肉泥里，先给一口没药的，再给有药的，最后再来一口没药的。{宠}上当三次了。',
    '出门前把航空箱放在客厅一周，里面垫它的毯子。{宠}这次是自己走进去的，一声没叫。',
    '绝育第七天，伤口干干净净。圈要戴够天数，心软摘掉的朋友都后悔了。',
    '发现{宠}一直挠耳朵，拍了视频给医生看，是耳螨。早发现早治疗，两周就好了。',
  ],
}

const birthday: Topic = {
  scene: 'birthday',
  goods: [4, 14, 16],
  titles: ['生日快乐，我的小朋友', '到家一百天', '自己做的无糖蛋糕，附做法', '第一年，谢谢你来'],
  texts: [
    '{宠}今天三岁啦。蛋糕是鸡胸肉加南瓜蒸的，没有糖和盐，它吃完舔了十分钟盘子。',
    '到家第一百天。从床底躲三天，到现在每天在门口等我下班，{宠}辛苦了。',
    '去年今天在路边捡到{宠}，只有巴掌大。现在抱久了胳膊会酸，这是幸福的重量。',
    '给{宠}戴了皇冠，它坚持了四秒。拍了八十张，能看的只有这几张。',
  ],
}

const travelling: Topic = {
  scene: 'travel',
  goods: [21, 22, 24],
  titles: ['带它坐高铁回家，攻略都在这', '出差三天，它比我想的好', '第一次一起旅行', '搬家记'],
  texts: [
    '出差三天，请了伴宠师每天上门。{宠}第一天躲着，第三天已经在视频里蹭人家裤腿了。',
    '包里垫一件我穿过的衣服，{宠}一路都很安静。出发前四小时不喂饭，路上不会吐。',
    '订民宿前先问三件事：能不能进卧室、附近有没有医院、院子封不封闭。{宠}玩疯了。',
    '搬家那天先把{宠}安置在最安静的房间，等都收拾好了再让它一间一间认识。第二天就恢复正常了。',
  ],
}

const window: Topic = {
  scene: 'window',
  goods: [8, 6, 7],
  titles: ['窗边的电视台，全天直播', '猫爬架放哪里，终于找到答案', '封窗真的不能省', '猫砂盆的位置有讲究'],
  texts: [
    '把猫爬架搬到窗边，{宠}一天能看六个小时的鸟，沙发终于保住了。',
    '家里全部换成了加固纱窗。{宠}喜欢趴窗台，这钱不能省，住几楼都不能省。',
    '两只猫三个砂盆，放在不同的房间，再也没有人在地毯上抗议了。',
    '楼下来了一只橘猫，{宠}隔着玻璃和它对视了二十分钟，晚饭都忘了吃。',
    '给{宠}种了一盆猫草，每天早上自助取用，毛球吐得少多了。',
  ],
}

const walking: Topic = {
  scene: 'walk',
  film: 'walk-dog',
  goods: [13, 14, 22],
  titles: ['遛狗路线｜绕着湖边走一圈刚刚好', '下班后的三公里', '下雨天怎么消耗体力', '不爆冲了，方法分享'],
  texts: [
    '早上六点半的滨江人很少，草地上还有露水。{宠}遇到了它的好朋友，两只绕着我转了八圈，绳子打了个结。',
    '它一拉绳我就停，它回头我再走。枯燥地练了两周，{宠}今天走在我腿边走完了全程。',
    '夏天遛狗先用手背贴地五秒，烫手就换时间。{宠}的脚垫比我们想的娇气。',
    '捡便袋、水壶、小毛巾，三件套放在门口，说走就走。{宠}一看见袋子就开始转圈。',
    '发现一条全是树荫的小路，来回两公里半，还有三个长椅。{宠}每个长椅都要坐一下。',
    '遇到怕狗的人就收短绳子让一让。多一点体谅，{宠}能去的地方才会越来越多。',
  ],
}

const training: Topic = {
  scene: 'train',
  goods: [5, 4, 13],
  titles: ['三天学会“等一下”', '扑人的毛病改掉了', '不吼不打，也能教好', '社会化训练第二周'],
  texts: [
    '每次只练五分钟，做对了马上给零食。{宠}三天学会了“等一下”，现在开门不会往外冲了。',
    '它扑上来我就转身，四只脚落地再摸头。全家统一之后，{宠}一周就改了。',
    '一个人在家会叫，就从离开十秒开始练，慢慢加到半小时。{宠}上周第一次安静地等我回来。',
    '带{宠}去看别的狗上课，坐在远处发零食就行。不用急着打招呼，看着也是学习。',
  ],
}

const catTopics = [eating, napping, playing, bathing, vet, birthday, travelling, window]
/**
 * Walks are listed twice, so they come up about twice as often as any other topic.
 */
const dogTopics = [eating, walking, napping, walking, playing, bathing, training, vet, birthday, travelling]

const endings = [
  '你们家的也这样吗？',
  '有同款的举个手。',
  '先记到这里，下周再来更新。',
  '求推荐更好的办法！',
  '评论区交作业。',
]

const arrivals = [
  '今日上新，前一百单加送试吃装。',
  '补货啦，上次没买到的朋友看这里。',
  '新品到店，店里的毛孩子已经替大家试过了。',
]
const events = [
  '周末到店洗护第二只半价，欢迎带毛孩子来玩。',
  '本周六下午有免费的驱虫咨询，先到先得。',
  '晒单送罐头，活动到月底。',
]

/**
 * {宠} stands for the pet of the post's author here too, not for the pet of the person who
 * comments.
 */
const remarks = [
  '太可爱了吧！',
  '我家的也这样哈哈哈',
  '请问粮是哪个牌子的呀？',
  '求链接～',
  '学到了，今晚就试试',
  '{宠}好乖，想摸',
  '这个方法真的有用，感谢分享',
  '笑死，这个表情',
  '我试了一周，确实好多了',
  '好治愈，加班看到心情都好了',
  '羡慕，我家那只根本不让碰',
  '收藏了，换季就靠它',
  '毛色真好看，平时吃什么？',
  '第二张封神',
  '是不是在滨江那边？好像见过你们',
  '新手铲屎官来取经了',
  '记得多喝水呀小朋友',
  '想看后续！',
  '同款宠物，同款睡姿',
  '谢谢提醒，马上去检查纱窗',
]

const petNames = '奶盖 年糕 团子 豆豆 咪咪 可乐 布丁 麻薯 芝麻 花卷 糯米 皮皮 雪球 七七 大福 馒头 栗子 阿黄'.split(' ')

interface Author {
  id: number
  avatar: string
}

/**
 * Written posts have the ids 1 to COUNT. likedPosts wraps round at COUNT, so it stays within these
 * ids and leaves out the live post. Its step of 53 shares no factor with 1280, which keeps the
 * liked ids of a user distinct.
 */
const COUNT = 1280
const DAYS = 320

/** Returns the author's pet. It is the same in all posts and on the author's picture. */
function petOf({ id, avatar }: Author) {
  // Without a pet in the avatar's path there is no match, and the kind follows from the id: 9 is
  // divisible by 3 and leaves 1 when divided by 8, so it gives dog-2.
  const [, kind = `${id % 3 ? 'cat' : 'dog'}-${(id % 8) + 1}`] = /pet\/(\w+-\d)/.exec(avatar) ?? []
  // Ids have to start at 1, or the index would be negative. There are 18 names, so user 19 shares
  // the name of user 1. The hyphen is dropped because picture files are named like cat1-eat-0.png.
  return { name: petNames[(id - 1) % petNames.length]!, kind: kind.replace('-', '') }
}

/** Returns the type of a post. Only sellers publish news and activities of their shops. */
function typeOf(topic: Topic, isSeller: boolean, luck: number): FindPostType {
  // Videos come first, also for sellers. With a film, a seller's luck of 0 to 29 gives a video, 30
  // to 57 news, 58 to 69 an activity, 70 to 90 'want' and 91 to 99 'show'.
  if (topic.film && luck < 30) return 'video'
  if (isSeller && luck < 70) return luck < 58 ? 'new' : 'activity'
  return luck > 90 ? 'show' : 'want'
}

function write(author: Author, isSeller: boolean, at: number, readers: readonly Author[]): SeededPost {
  // Each post has its own generator, so a change to one post doesn't disturb the others. Within a
  // post the order of the rolls counts: an additional roll changes what is drawn after it.
  const roll = seededRandom(at * 97 + author.id)
  const pick = <T>(list: readonly T[]) => list[roll(list.length)]!
  const pet = petOf(author)
  const withPetName = (text: string) => text.replaceAll('{宠}', pet.name)
  const topics = pet.kind.startsWith('dog') ? dogTopics : catTopics
  const topic = pick(topics)
  const type = typeOf(topic, isSeller, roll(100))
  const secondText = pick(pick(topics).texts)
  const text = pick(topic.texts) + (roll(3) ? '' : pick(endings))
  // All entries are evaluated before one is chosen, so each type uses up the same rolls here. A
  // third of the 'want' posts get a second paragraph, whose inner tags fit the outer pair added
  // below.
  const content = {
    video: pick(topic.titles),
    new: pick(arrivals),
    activity: pick(events),
    show: text,
    want: roll(3) ? text : `${text}</p><p>${secondText}`,
    live: '',
  }[type]
  // Two thirds of the posts other than videos have one to three pictures, the rest up to nine.
  const pictures = type === 'video' ? 1 : 1 + roll(roll(3) ? 3 : 9)
  // The square puts more posts into recent days: index 0 is 0.02 days old, index 640 only 80.02
  // days, and the last one nearly 320.
  const daysAgo = (at / COUNT) ** 2 * DAYS + 0.02
  // One post in five can become popular, with up to 2599 likes. Views are derived from this number
  // and are at least six times as high.
  const up = roll(5) ? roll(90) : roll(2600)
  return {
    id: COUNT - at,
    user_id: author.id,
    type,
    state: 'normal',
    daysAgo,
    content: `<p>${withPetName(content)}</p>`,
    images: Array.from({ length: pictures }, (_, place) => {
      // The first picture has to suit the text; the others can come from any topic for this kind
      // of pet.
      const { scene } = place ? pick(topics) : topic
      return `/uploads/post/${pet.kind}-${scene}-${roll(6)}.png`
    }),
    film: type === 'video' ? topic.film : undefined,
    goods_ids: type === 'activity' ? [] : topic.goods.slice(roll(topic.goods.length)),
    up,
    views: up * (6 + roll(9)) + roll(200),
    comments: Array.from({ length: roll(8) ? roll(7) : roll(36) }, (_, place) => ({
      user_id: pick(readers).id,
      content: withPetName(pick(remarks)),
      daysAgo: daysAgo / (1 + place / 4),
    })),
  }
}

/** The test accounts: 林小满 writes posts sometimes, 沈棠 for her shop. */
const tester = { id: 1, avatar: 'pet/cat-1' }
const seller = { id: 4, avatar: 'pet/dog-4' }

/**
 * The stream's id is renamed because the post has an id of its own.
 */
const { id: live_id, user_id, content, image, goods_ids } = seededLive
const live: SeededPost = {
  id: COUNT + 1,
  user_id,
  type: 'live',
  state: 'normal',
  daysAgo: 0.01,
  content,
  images: [image],
  live_id,
  goods_ids,
  up: 186,
  views: 4120,
  comments: [],
}

/** Returns the posts, newest first. Some people write much more than others. */
export function seededPosts(people: readonly Author[], merchants: readonly Author[]): SeededPost[] {
  const sellers = [seller, ...merchants]
  const writers = [...people, ...sellers, ...sellers]
  const writtenPosts = Array.from({ length: COUNT }, (_, at) => {
    // The square favours the front of the list: a roll of 500 with 40 writers gives place 10, so
    // half of the rolls fall into the first quarter. Sellers stand at the end, and are listed
    // twice to make up for some of that.
    const place = Math.floor((seededRandom(at)(1000) / 1000) ** 2 * writers.length)
    // The test user gets the posts 12, 102, 192 and so on. The first of these is also the blocked
    // one below, so both numbers have to change together if this user is to keep it.
    const writer = at % 90 === 12 ? tester : writers[place]!
    const post = write(writer, sellers.includes(writer), at, people)
    // One post was blocked after its publication.
    return at === 12 ? { ...post, state: 'hazard' as const } : post
  })
  // At 0.01 days the live post is newer than the first written one, so the order by age and by id
  // holds.
  return [live, ...writtenPosts]
}

/** Returns the ids of the posts that a user likes. */
export const likedPosts = (userId: number): number[] =>
  Array.from({ length: (userId * 7) % 23 }, (_, at) => ((userId * 37 + at * 53) % COUNT) + 1)
