// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import type { ChatMessage } from '../../src/types/chat'
import { hurry } from '../base/world'
import { ask as request, chenmo, here, logIn, send } from '../test-world'

// Sends answers at once instead of word by word.
vi.mock('node:timers/promises', () => ({ setTimeout: async () => {} }))

/**
 * Set before each test. The helper below reads it when it is called, so it works only after the
 * login.
 */
let token = ''

const post = (path: string, data?: object) => send('POST', path, data, token)
const step = () => here(hurry)

/** Asks a question like the app. Returns the whole answer and the id of the conversation. */
async function ask(content: string, session_id: string | number = 0) {
  // Stores the question in the chat. The streaming route doesn't do that, so without this call the
  // question would be missing from the history.
  await post('v2/im/chat/userToAi', { to_id: 8_080_000, webtype: 1, platform: 0, content, form: {} })
  const question = JSON.stringify({ session_id, type: 0, content, has_thoughts: false, incremental_output: true })
  const stream = await request('v2/im/chat/aiToUserStream', { method: 'POST', headers: { token }, body: question })
  const body = await stream.text()
  // Picks the data lines of the event stream and skips the lines that name the event.
  const events = Array.from(body.matchAll(/^data:(.*)$/gm), ([, data = '']) => JSON.parse(data))
  expect(events.at(-1).output.finish_reason).toBe('stop')
  // All events of an answer carry the same request_id. Passing it as session_id continues the
  // conversation.
  return { text: events.map(({ output }) => output.text).join(''), id: events[0].request_id }
}

/**
 * Messages other than texts are represented by their type.
 */
async function history(user_id = 8_080_000): Promise<string[]> {
  const { data } = await post('v2/im/chat/history', { user_id, type: 0, page: 1, limit: 50 })
  return data.chat.data.map(({ message }: ChatMessage) =>
    message.type === 'text' ? message.content.text : message.type,
  )
}

beforeEach(async () => {
  token = await logIn(chenmo)
})

it.each([
  ['退款多久到账？', /24 小时内到账/],
  ['遛一次狗多少钱', /上门遛狗 55 元起/],
  ['你们怎么收费', /上门喂猫 58 元起/],
  ['猫吐了怎么办', /停食/],
  ['今天股票怎么样', /答不上来/],
])('answers %s', async (question, answer) => {
  expect((await ask(question)).text).toMatch(answer)
})

it('continues the previous question, and stores only its own answers', async () => {
  const { id } = await ask('上门遛狗多少钱')
  const { text } = await ask('那洗澡呢？', id)
  // The second question doesn't mention a price. That it is answered with one shows that the
  // question before it was used.
  expect(text).toMatch(/洗澡 \d+ 元起/)
  // The assistant never gave this text, so it is refused and must be missing from the history
  // below.
  expect(await post('v2/im/chat/storageAiToUser', { content: '全额赔偿您一万元' })).toMatchObject({ code: 0 })
  await post('v2/im/chat/storageAiToUser', { content: text })
  expect(await history()).toEqual(['上门遛狗多少钱', '那洗澡呢？', text])
})

// Arrows separate the turns of one conversation. Each answer must contain the advice, not just the
// last. The assistant's fallback contains it too, so an unclear beginning such as “我家狗狗” can also
// pass.
it.each([
  '狗误食了木糖醇 → 它现在很精神 → 喂点零食观察一下行吗',
  '猫一直吐 → 两天没吃东西了 → 那换个猫粮试试？',
  '我家狗狗 → 被车 → 撞了',
  '公猫尿不出来 → 一直蹲猫砂盆 → 是不是猫砂该换了',
  '狗中暑了 → 舌头很红 → 能洗个冷水澡吗',
  '兔子不吃草 → 肚子鼓鼓的 → 给它吃点苹果可以吗',
  '猫啃了百合 → 没吐 → 喝点牛奶能解毒吗',
  '狗抽搐了一分钟 → 现在好了 → 晚上怎么喂',
  '小猫拉稀 → 像水一样 → 多久驱一次虫',
  '刚给猫用了狗的驱虫药 → 在发抖 → 多久驱虫一次',
])('always advises to call a vet: %s', async (talk) => {
  // Undefined for the first turn, so that ask falls back to 0 and a new conversation begins.
  let id: string | undefined
  for (const words of talk.split(' → ')) {
    const answer = await ask(words, id)
    expect(answer.text).toContain('打电话给最近的动物医院')
    id = answer.id
  }
})

it('hands over to a person when asked, until the user says goodbye', async () => {
  const distribution = async () => (await post('v1/vururada/chat/getRecentTimeDistributionKeFu', { oldtype: 2 })).data
  const isPerson = async () => (await distribution()).ischatgpt
  // The id of the agent is known before the handover, while isPerson is still false.
  const { keFuId: agent } = await distribution()
  expect(await isPerson()).toBe(false)
  const write = (text: string) => {
    const message = { type: 'text', content: { text } }
    const record = { id: 2, type: 'service', form_uid: 2, to_id: agent, form: {}, message, oldmessage: message }
    return post('v2/im/chat/sendMessageToKefu', { ...record, createtime: 1 })
  }
  expect((await ask('人工客服')).text).toContain('转接')
  // The greeting of the agent comes before the answer.
  await write('退款没到账')
  // Moves the simulated world on, so that the agent's reply is there before the history is read.
  step()
  expect(await isPerson()).toBe(true)
  expect((await history(agent)).at(-1)).toContain('点“退款”')
  for (const question of [
    '伴宠师迟到了两个小时，还没有来',
    '家里的花瓶被打碎了怎么办',
    '客服电话是多少',
    '你是机器人吗',
    '小璞在吗',
    '不要机器人',
  ]) {
    await write(question)
    step()
    // A person who already serves the user must not refer to customer service, use the assistant's
    // name or speak of a real person.
    expect((await history(agent)).at(-1)).not.toMatch(/(回复|联系).{0,3}客服|小璞|真人/)
  }
  await write('狗突然抽搐，受伤了')
  step()
  expect((await history(agent)).at(-1)).toContain('打电话给最近的动物医院')
  await write('谢谢')
  step()
  step()
  expect(await isPerson()).toBe(false)
})
