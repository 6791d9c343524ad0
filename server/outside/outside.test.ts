/*
 * Exercises the simulated outside services by calling their functions directly, without HTTP. The
 * phone and login tests issue a proof, hand it back as `Input`, and check that it works once and
 * only with its matching data. The payment and push tests pass in mock functions and count the
 * calls that arrive. Each test runs through `inOwnWorld`, under a random world key of its own.
 */
import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'
import type { WebSocket } from 'ws'
import { Input } from '../base/call'
import { inWorld } from '../base/world'
import { providerFunctions, providerUser } from './oauth'
import { isNumberConfirmed, operatorFunctions } from './operator'
import { openTrade, payTrade } from './payments'
import { phoneConnected, pushFunctions, sendPush } from './push'

const inOwnWorld = (run: () => void) => () => inWorld(crypto.randomUUID(), run)
const authorise = (number: string) => operatorFunctions.operatorAuthorize(new Input({ number }))
const numberOf = (authorisation: object) => operatorFunctions.getPhoneNumber(new Input(authorisation))

it(
  'confirms a phone number once, and only for both parts of an authorisation',
  inOwnWorld(() => {
    const mine = authorise('13800138000')
    const other = authorise('13900139000')
    const mixed = other.access_token.slice(0, 43) + mine.access_token.slice(43)
    // Each round replaces one half of a valid pair: first the openid, then the token, whose first
    // 43 characters come from the other phone's.
    for (const part of [{ openid: other.openid }, { access_token: mixed }])
      expect(() => numberOf({ ...mine, ...part })).toThrow('授权已失效')
    expect(isNumberConfirmed('13800138000')).toBe(false)
    // The genuine token still works here, so the failed attempt with the wrong openid must not
    // have used it up.
    expect(numberOf(mine)).toBe('13800138000')
    expect([isNumberConfirmed('13800138000'), isNumberConfirmed('13800138000')]).toEqual([true, false])
  }),
)

it(
  'rejects an expired authorisation',
  inOwnWorld(() => {
    vi.useFakeTimers()
    const authorisation = authorise('13800138000')
    // `phoneProofs` is created without a lifetime, so this relies on the default being shorter
    // than six minutes.
    vi.advanceTimersByTime(6 * 60_000)
    expect(() => numberOf(authorisation)).toThrow('授权已失效')
    vi.useRealTimers()
  }),
)

it(
  'returns the same id for a person at one provider, and nobody at another',
  inOwnWorld(() => {
    const agreed = new Input({ platform: 'app_weixin', nickname: '小满', onlyAuthorize: 'true' })
    const login = () => new Input(providerFunctions.providerAuthorize(agreed))
    const brought = login()
    const first = providerUser('app_weixin', brought)
    expect(first).toMatchObject({ nickname: '小满' })
    expect(providerUser('app_weixin', brought)).toBeUndefined()
    expect(providerUser('app_weixin', login())?.id).toBe(first?.id)
    // A fresh login is needed here. With a used one, the result would be undefined even if the
    // platform weren't compared.
    expect(providerUser('app_qq', login())).toBeUndefined()
    expect(providerUser('app_weixin', new Input({ code: 'made up' }))).toBeUndefined()
  }),
)

it(
  'notifies the platform once about a payment',
  inOwnWorld(() => {
    const paid = vi.fn()
    const order = openTrade({ amount: '88.00', subject: '上门喂猫', paid })
    expect([payTrade(order), payTrade(order)]).toEqual([true, false])
    expect(paid).toHaveBeenCalledOnce()
  }),
)

it(
  'sends pushes to the phones on which a user is logged in',
  inOwnWorld(() => {
    const bind = (action: string, cid: string, alias: string) =>
      pushFunctions.geTuiPush(new Input({ action, list: [{ cid, alias }] }))
    const connect = (cid: string) => {
      // `push.ts` uses only `on` and `send` of a socket, so an emitter with a mocked `send` is
      // enough.
      const socket = Object.assign(new EventEmitter(), { send: vi.fn() })
      phoneConnected(cid, socket as unknown as WebSocket)
      return socket
    }
    const phones = ['mine', 'other'].map(connect)
    const lost = connect('away')
    const push = { title: '已接单', content: '明天 10:00 上门' }
    bind('cidBindAlias', 'mine', 'user1')
    bind('cidBindAlias', 'other', 'user2')
    bind('cidBindAlias', 'away', 'user1')
    lost.emit('close')
    // Many other bindings must not replace these.
    for (let call = 0; call < 101; call++) {
      // These 101,000 client ids never connect, so their aliases go to `expectedAliases`, while
      // that of the disconnected phone is in `awayAliases`.
      const list = Array.from({ length: 1000 }, (_, at) => ({ cid: `${call} ${at}`, alias: 'user9' }))
      pushFunctions.geTuiPush(new Input({ action: 'cidBindAlias', list }))
    }
    // The phone reconnects without binding again and must get `user1` back from `awayAliases`.
    phones.push(connect('away'))
    sendPush(1, push)
    for (const cid of ['mine', 'away']) bind('unboundAlias', cid, 'user1')
    // Both phones of user 1 are unbound by now, so this push must not add a second call.
    sendPush(1, push)
    const once = [[JSON.stringify(push)]]
    expect(phones.map(({ send }) => send.mock.calls)).toEqual([once, [], once])
  }),
)
