import { readTexts } from '../base/texts'
import { state } from '../base/world'
import { findServices } from './catalogue'

/** The assistant of customer service finds the text that answers a question. */

interface KnownText {
  /** The question, and other words for it. */
  title: string
  text: string
  isPrice?: boolean
}

/** Converts HTML to plain text for a chat. */
const plainText = (html: string) =>
  html
    .replace(/<li>/g, '· ')
    .replace(/<[^>]+>/g, '')
    .replace(/\n{2,}/g, '\n')
    .trim()

/** Begins every answer about an animal's care, because the animal may be in danger. */
export const VET_FIRST =
  '如果它不吃不喝、尿不出来、反复呕吐、流血、抽搐、喘不上气，或者可能误食了东西，请不要等，马上打电话给最近的动物医院。'

const careTexts = readTexts('care').map(({ title, content }): KnownText => ({
  title,
  text: `${VET_FIRST}\n\n${plainText(content)}`,
}))

/**
 * The texts of the help centre, without group names in their titles. Ids from 300 on are fraud warnings, which answer
 * no question.
 */
const helpTexts = readTexts('help')
  .filter(({ id }) => id < 300)
  .map((text) => ({ ...text, title: text.title.replace(/^.*｜/, '') }))

const businessTexts = [...helpTexts, ...readTexts('assistant')].map(({ title, content }): KnownText => ({
  title,
  text: plainText(content),
}))

const priceOf = ({ title, goods_price_min }: { title: string; goods_price_min: string }) =>
  `${title} ${Number(goods_price_min)} 元起`

const prices = () =>
  findServices({ cityid: 0 }).map((service): KnownText => ({
    title: service.title,
    text: `${priceOf(service)}：${service.desc}。不同城市和规格的价格，以下单页为准。`,
    isPrice: true,
  }))

function priceList(): string {
  const prices = findServices({ cityid: 0, hot: true }).map((service) => `· ${priceOf(service)}`)
  return `常用服务的价格：\n${prices.join('\n')}\n规格、天数和宠物数量不同，价格也不同，下单页会逐项列出。`
}

/** Words that don't tell what a question is about. */
const commonWords =
  /^那|请问|怎么办|怎么样|怎么|什么|能不能|可不可以|可以|需要|一下|一次|一个|你们|我们|我家|我的|我想|想要|是不是|有没有|[吗呢吧啊呀了的是有个我你它您]/g
const priceWords = /多少钱|价格|价目|收费|费用|贵不贵|几块钱/g

/** All pairs of neighbouring characters. Chinese has no spaces, so texts are compared by these pairs. */
function pairs(text: string): Set<string> {
  const parts = text
    .replace(/([猫狗])[猫狗咪子]/g, '$1')
    .replace(commonWords, ' ')
    .split(/[^\p{L}\p{N}]+/u)
  return new Set(parts.flatMap((part) => [...part].slice(1).map((to, at) => `${part[at]}${to}`)))
}

const knownTexts = state(() => {
  const texts = [...careTexts, ...businessTexts, ...prices()].map((one) => ({
    ...one,
    inTitle: pairs(one.title),
    inText: pairs(one.text),
  }))
  const textsWithPair = new Map<string, number>()
  for (const { inTitle, inText } of texts)
    for (const pair of new Set([...inTitle, ...inText])) textsWithPair.set(pair, (textsWithPair.get(pair) ?? 0) + 1)
  return { texts, textsWithPair }
})

/** Pairs that many questions contain, whatever they are about. */
const vaguePairs = new Set(
  '多久 多少 时候 哪里 哪些 几点 几天 几次 一天 一只 两只 一直 出来 起来 下来 不上 收不 厉害 联系 伴宠 宠师'.split(' '),
)

/** The lowest score of a text that counts as an answer. 1 means that its title contains all pairs of the question. */
const LOWEST_SCORE = 0.2

/** Matches questions about how to reach the sitter that mention nothing else, such as an animal in danger. */
const contactQuestion = /^(?=.*联系)(?=.*伴宠师)[请问我想怎么样才能办如何和跟与一直还都没有不上联系伴宠师吗呢了?？]+$/

/** Returns the text that shares the most pairs with the question. */
function search(question: string): string | undefined {
  if (contactQuestion.test(question)) return search('伴宠师没来怎么办')
  const { texts, textsWithPair } = knownTexts()
  const isAboutPrice = question.search(priceWords) >= 0
  const askedPairs = [...pairs(question.replace(priceWords, ' '))]
  if (!askedPairs.length)
    return isAboutPrice
      ? priceList()
      : texts.find(({ title }) => title.split(/[｜ ]/).some((words) => question.startsWith(words)))?.text

  /** The fewer texts contain a pair, the more it counts. */
  const weight = (pair: string) => {
    if (vaguePairs.has(pair)) return 0.3
    return textsWithPair.has(pair) ? Math.log(1 + texts.length / textsWithPair.get(pair)!) : 2
  }
  const totalWeight = askedPairs.reduce((sum, pair) => sum + weight(pair), 0)
  const animal = question.match(/[猫狗兔]/)?.[0] ?? ''
  const scoredTexts = texts.map(({ title, text, inTitle, inText, isPrice = false }) => {
    // The price for a cat is no answer for a dog.
    if (isPrice && animal && !title.includes(animal) && /[猫狗兔]/.test(title)) return { text, isPrice, score: 0 }
    const foundWeight = askedPairs.reduce(
      (sum, pair) => sum + weight(pair) * (inTitle.has(pair) ? 1 : inText.has(pair) ? 0.3 : 0),
      0,
    )
    const score = (foundWeight / totalWeight) * (isPrice === isAboutPrice ? 1 : 0.6)
    // Prefers answers about an animal's care, in case the animal is in danger.
    return { text, isPrice, score: text.startsWith(VET_FIRST) ? score * 1.25 : score }
  })
  const best = scoredTexts.reduce((one, other) => (other.score > one.score ? other : one))
  if (best.score < LOWEST_SCORE) return undefined
  // A text that matches less than half of the question may miss that the animal is in danger, unless it is a price.
  const isDoubtful = !best.isPrice && best.score < 0.5 && /[猫狗兔鸟它](?!.*[去过离]世)/.test(question)
  return isDoubtful && !best.text.startsWith(VET_FIRST) ? `${best.text}\n\n${VET_FIRST}` : best.text
}

/** Matches questions such as "那洗澡呢？", which change one detail of the previous question. */
const followUpQuestion = /^那.{1,4}呢[?？]?$/

/** Finds the text that answers the question. The previous question only matters if this one continues it. */
export function findAnswer(question: string, questionBefore = ''): string | undefined {
  if (!followUpQuestion.test(question)) return search(question)
  return (
    search([question, ...(questionBefore.match(priceWords) ?? [])].join(' ')) ?? search(`${questionBefore} ${question}`)
  )
}
