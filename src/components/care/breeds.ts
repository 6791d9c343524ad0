/** The kinds of pets, and the breeds of those that have any. */

export const petKinds = [
  { name: '喵星人', pageInfo: 'cat', picture: '/uploads/pet/cat-1.png' },
  { name: '汪星人', pageInfo: 'dog', picture: '/uploads/pet/dog-1.png' },
  { name: '水族', pageInfo: 'water', picture: '/uploads/service/fish.png' },
  { name: '爬行', pageInfo: 'reptile', picture: '/uploads/pet/turtle-2.png' },
  { name: '其他小宠', pageInfo: 'spet', picture: '/uploads/pet/hamster-1.png' },
]

/**
 * An entry has a picture or a pinyin, depending on the helper that built it: `hot` sets only
 * `imgUrl`, `breedEntries` only `pinyin`.
 */
export interface BreedEntry {
  name: string
  /** The name in pinyin. Its first letter is the section of the list. */
  pinyin?: string
  imgUrl?: string
}

/**
 * The picture follows from the position of the name, counted from 1: `hot('cat', '橘猫', '英国短毛猫')`
 * gives `cat-1.png` and `cat-2.png`. Inserting or moving a name therefore shifts the pictures of
 * those after it.
 */
const hot = (kind: string, ...names: string[]): BreedEntry[] =>
  names.map((name, at) => ({ name, imgUrl: `/uploads/pet/${kind}-${at + 1}.png` }))

const hotCat = hot('cat', '橘猫', '英国短毛猫', '奶牛猫', '三花猫', '暹罗猫', '狮子猫', '孟买猫', '苏格兰折耳猫')
/**
 * 哈士奇 must stay third, since its picture is `dog-3.png`, which the sample pet in `pets.ts` also
 * uses.
 */
const hotDog = hot('dog', '柴犬', '金毛', '哈士奇', '柯基', '泰迪', '比格犬', '银狐犬', '腊肠犬')

/**
 * `Object.entries` keeps the order in which such names are written, so the order below is the
 * order of the list.
 */
const breedEntries = (names: Record<string, string>): BreedEntry[] =>
  Object.entries(names).map(([name, pinyin]) => ({ name, pinyin }))

/**
 * Names with the same first letter of pinyin stand together, and the letters ascend. A new breed
 * belongs among those of its letter.
 */
const catKind = breedEntries({
  阿比西尼亚猫: 'abixiniyamao',
  埃及猫: 'aijimao',
  奥西猫: 'aoximao',
  澳大利亚雾猫: 'aodaliyawumao',
  巴厘猫: 'balimao',
  彼得秃猫: 'bidetumao',
  波米拉猫: 'bomilamao',
  波斯猫: 'bosimao',
  伯曼猫: 'bomanmao',
  布偶猫: 'buoumao',
  长毛英国猫: 'changmaoyingguomao',
  德文卷毛猫: 'dewenjuanmaomao',
  东方短毛猫: 'dongfangduanmaomao',
  东方长毛猫: 'dongfangchangmaomao',
  东奇尼猫: 'dongqinimao',
  顿斯科伊猫: 'dunsikeyimao',
  俄罗斯蓝猫: 'eluosilanmao',
  非洲狮子猫: 'feizhoushizimao',
  高地折耳猫: 'gaodizheermao',
  哈瓦那棕猫: 'hawanazongmao',
  虎斑猫: 'hubanmao',
  加菲猫: 'jiafeimao',
  金吉拉: 'jinjila',
  橘猫: 'jumao',
})

const dogKind = breedEntries({
  阿富汗猎犬: 'afuhanliequan',
  阿拉斯加犬: 'alasijiaquan',
  澳洲牧羊犬: 'aozhoumuyangquan',
  巴哥犬: 'bagequan',
  比格犬: 'bigequan',
  比熊: 'bixiong',
  边境牧羊犬: 'bianjingmuyangquan',
  伯恩山犬: 'boenshanquan',
  博美犬: 'bomeiquan',
  茶杯犬: 'chabeiquan',
  柴犬: 'chaiquan',
  大丹犬: 'dadanquan',
  德国牧羊犬: 'deguomuyangquan',
  斗牛犬: 'douniuquan',
  杜宾犬: 'dubinquan',
  恶霸犬: 'ebaquan',
  法国斗牛犬: 'faguodouniuquan',
  高加索犬: 'gaojiasuoquan',
  贵宾犬: 'guibinquan',
  哈士奇: 'hashiqi',
  惠比特犬: 'huibitequan',
  吉娃娃: 'jiwawa',
  金毛: 'jinmao',
  巨型雪纳瑞: 'juxingxuenarui',
})

/**
 * The keys match `pageInfo` in `petKinds`. Only two kinds have breeds, so a lookup with `water`
 * gives `undefined`, although the type doesn't say so.
 */
export const breeds: Record<string, { hot: BreedEntry[]; all: BreedEntry[] }> = {
  cat: { hot: hotCat, all: catKind },
  dog: { hot: hotDog, all: dogKind },
}
