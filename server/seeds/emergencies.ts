/**
 * How people write that an animal may be in danger: in a hurry, each in other words, and with characters that only
 * sound right. In doubt it is: a vet who was called for nothing has lost a minute.
 */

/** What has a sign in it, and is none. */
const harmless = new RegExp(
  [
    '血[统缘型]|(?<!到)血线|[抽验献混纯心]血|血(检|常规)|体温计|发热[垫灯板毯]|胃口|吐槽|[消病]毒|(哪些|什么)\\S{0,6}有毒',
    '(细小|[猫犬]瘟热?)疫苗|(预防|避免|防止)(中暑|中毒|误食)|服务中\\S{0,3}受伤|受伤\\S{0,3}(赔|保险|保障|负责)',
  ].join('|'),
  'g',
)

const signs = [
  // It has cramps or doesn't answer, it can't stand, or somebody fears for its life.
  /抽[搐畜蓄触动抽筋]|[在直身]抽|惊厥|痉挛|癫|羊角[风疯]|[白泡]沫|吐\S?泡|翻白眼|[发颤]抖|抖个|哆嗦|僵硬|震颤/,
  /昏[迷倒过]|晕[倒过]|[热晒]晕|休克|叫不[醒应]|没\S?反应|没醒|不动了|一动不动|不会动|倒[地下]|假死|瘫|瘸|站不|起不来|走(路|不)\S?[动稳]|头歪|歪[头向着]|趴着|软绵绵|虚脱|失禁|涣散/,
  /快死|要死|会死|死掉|不行了|断气|没气|濒死|心跳|骤停|奄奄|救命|救救|有救|复苏|[抢急]救|急诊|[宠动]物医院|送医院|医院吗|要不要\S{0,4}医院|兽医|惨叫|痛苦|难受|不舒服|不让碰|[没无]精|精神\S{0,2}[差没]|没力气|萎靡|蔫/,
  // It can't breathe, bleeds, or has had an accident.
  /呼吸|吸气|喘|憋气|上不来气|窒息|噎|咳|(舌头|牙龈|嘴唇)发?[紫白蓝青]|[喉嗓刺头脚爪]\S{0,3}卡|卡\S{0,3}[喉嗓脖]/,
  /血|止不住|伤口\S{0,3}[裂开崩脓烂]|受伤|[咬抓烫烧摔]伤|骨折|[腿尾骨爪甲翅线]\S{0,2}断|口子|肿|眼[睛球珠]\S{0,5}([凸突掉爆]|睁不开)/,
  /[被让](?!\S{0,3}[蚤蚊虫虱])\S{0,6}[撞压碾轧夹砸踩踢咬抓蜇蛰叮烫电勒]|[撞压轧踩夹]到|[坠掉跳]楼|从\S{0,6}[掉摔滚跳]|摔下|触电|溺水|落水/,
  // It burns or freezes.
  /发\S?[烧骚]|高烧|低烧|[发高]热|中[暑署]|热射|失温|[体肛]温|冰冰|发冷|身[上体]\S{0,2}([烫凉]|冰[凉冷])/,
  // Its belly swells, or nothing comes out, or too much.
  /(肚子?|腹部?|胃)\S{0,5}[鼓胀涨硬大疼痛]|胀气|腹[胀水]|胃扭转|干呕|干哕|想吐|[吐呕尿拉撒]\S{0,4}不[出粗来下了]|喝水\S{0,2}吐|[吐拉]\S{0,3}([绿红]|黑色|汁)|绿水|脱[垂出]|黄疸|又吐|又拉|上吐下泻/,
  /(一直|不停|不断|连续|反复|频繁|整[晚天]|狂)\S?[吐呕](?!毛球)|[吐呕]个?不停|[吐拉]了\S?([三四五六七八九十几3-9]\S?[次回天]|一[天晚夜])|不吃\S{0,9}吐|吐\S{0,9}不吃/,
  /([没无]|不)(有|排)?尿(?![垫布片盆在])|尿([闭频结滴]|\S{0,6}红)|[闭堵憋]尿|膀胱|[蹲跑]\S{0,3}(砂盆|厕所)/,
  // It doesn't eat: for the small and the young that is a matter of hours.
  /(兔|龙猫|豚鼠|荷兰猪|仓鼠|鹦鹉|鸟|幼[猫犬]|奶[猫狗]|刚?出生|[一两二三]个月)\S{0,8}([没不]\S{0,2}[吃喝拉]|[拉吐凉冷])/,
  /不吃不|绝食|([两二三四五几2-9]天|小时)\S{0,2}[没不][吃喝]|[没不]\S?[吃喝]\S{0,4}[两二三四五几2-9]天/,
  /难产|生不[出下]|羊水|破水|产后|细小|[猫犬]瘟|传腹|低血糖|肾衰|梗阻|疫苗过敏/,
  // It has swallowed what isn't food, or had too much of a medicine.
  /毒|[误错乱][食吃时吞服饮]|吃错|不该吃|异物|催吐|洗胃|煤气|过量|[药素针]\S{0,4}([多重错]了|[两2二]倍)|一整[袋盒瓶]|咬[碎破断]/,
  /[吃喝舔吞啃咽](了|到|掉|下|过|进)(?!\S{0,4}([猫狗兔]粮|罐头|零食|冻干|饭|草|屎))/,
]

/** A little of it is too much. What is good for dogs can kill cats. */
const poisons = [
  /巧克[力利]|可可|葡萄|提子|[洋大小香]葱|韭菜|蒜|木糖醇|口香糖|牛油果|夏威夷果|百合|绿萝|水仙/,
  /布洛芬|对乙酰|感冒药|退烧药|止[痛疼]药|消炎药|[老灭耗]鼠|耗子药|蟑螂药|杀虫剂|洁厕|防冻液|干燥剂|樟脑/,
  /猫\S{0,6}[用滴涂喂]\S{0,4}[狗犬](?!粮)|[狗犬]\S{0,8}给猫\S{0,3}[用滴涂喂]/,
]

/** Nothing has happened yet to whoever says so. */
const isWarned = /(能|可以|哪些|什么)\S{0,8}[吃喝养种放用]|(不能|不可以|不要|别|禁止)\S{0,4}[吃喝喂碰]/
const hasHappened = /刚|已经|不小心|偷|[吃喝舔吞咬喂啃](了|到|过|掉|完)/

export function isEmergency(words: string): boolean {
  const text = words.replace(/\s/g, '').replace(harmless, '，')
  if (signs.some((sign) => sign.test(text))) return true
  return poisons.some((poison) => poison.test(text)) && (!isWarned.test(text) || hasHappened.test(text))
}

const animal = /[猫狗犬](?![砂粮碗毛窝绳包罐爬抓])|[兔鼠鸟喵汪它]|毛孩子|鹦鹉|玄凤|金毛|拉布拉多|泰迪|柯基|布偶|英短/
const hasChanged = /了|突然|一直|回事|咋|[出起过]来|[露挂缩躲蹲流掉卡钩勒吃舔]|关在/
const business =
  /伴宠师|宠托师|订单|预约|上门|下单|寄养|托运|退款|优惠|[年次]卡|券|服务|客服|投诉|照片|视频|请人|钱|价|证|出差|出门|旅游|酒店|忘/
const asksInGeneral = /吗|多久|多大|多少|几|哪|什么|怎么(?!办|回事|了|弄)|如何|可以|需要|要不要|教/

/** Somebody tells what has happened to an animal, and nothing else is known of it. */
export const tellsOfAnimal = (words: string) =>
  animal.test(words) &&
  hasChanged.test(words) &&
  !business.test(words) &&
  (!asksInGeneral.test(words) || hasHappened.test(words))
