import { randomUUID } from 'node:crypto'
import { Hono } from 'hono'
import { signedProofs } from '../base/signed-proofs'

/** The speech recognition service. Clients exchange a pair of keys for a token. */

export const speechKeys = { apikey: 'tovimo-customer', secretkey: randomUUID() }

const texts = [
  '请问下单以后多久会有伴宠师接单？',
  '我想把明天上门的时间改到下午，应该怎么操作？',
  '猫咪有点怕生，可以提前和伴宠师沟通一下吗？',
  '取消订单的话，费用会怎么退回来？',
  '你好，我想找人工客服。',
]

/** Simulates the recognition: the size of the recording decides which text is returned. */
export const textOf = ({ size }: { size: number }): string => texts[size % texts.length]!

const tokens = signedProofs<true>(30 * 24 * 60)

export const speech = new Hono()

speech.post('/oauth/2.0/token', (context) => {
  const { client_id, client_secret } = context.req.query()
  if (client_id !== speechKeys.apikey || client_secret !== speechKeys.secretkey)
    return context.json({ error: 'invalid_client' }, 401)
  return context.json({ access_token: tokens.issue(true) })
})

speech.post('/server_api', async (context) => {
  if (!tokens.read(context.req.query('token') ?? '')) return context.json({ err_no: 3302 })
  let size = 0
  for await (const sound of (context.req.raw.body ?? []) as AsyncIterable<Uint8Array>) size += sound.length
  return context.json(size ? { result: [textOf({ size })] } : { err_no: 3300 })
})
