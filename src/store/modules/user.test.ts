/*
 * Runs the user store with its real storage and session handling, while the account, common and
 * push modules are mocked. A restart is simulated by a fresh Pinia over the same storage, followed
 * by `restore`. For races, `later` holds back a response while a test logs out or in, and the test
 * answers afterwards. The expectations compare the store with what storage holds, since a session
 * has to end or survive in both.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { bindPush, getOfficialAccountBinding, getUserInfo, logout } from '@/api/account'
import { checkToken, getAppConfig } from '@/api/common'
import { sessionKeys } from '@/common/request/request'
import { bindAlias, unbindAlias } from '@/platform/push'
import { storage } from '@/platform/storage'
import type { AccountUser, LoginResult, UserState } from '@/types/account'
import { useCommon } from './common'
import { useStatistics } from './statistics'
import { useUser } from './user'

vi.mock('@/api/account')
vi.mock('@/api/common')
vi.mock('@/platform/push')

/**
 * The token contains the id by default, so `token-8` in storage tells whose session is current.
 * Only the notice counters are given, which leaves the other groups of the statistics alone.
 */
const resultOf = (id: number, token = `token-${id}`): LoginResult => ({
  userinfo: { id, token, nickname: `用户${id}`, money: '10.00', kejcrmuser: { hudong: 1 } } as AccountUser,
  statistics: { notice: { chat: 2, order: 0, notice: 0, hudong: 0 } },
})

const stored = () => storage.get<UserState>('vururada:user')

/** Returns a promise with functions to resolve and reject it. */
function later<T>() {
  // The executor of a promise runs synchronously, so both functions are set before `later`
  // returns.
  let answer!: (value: T) => void
  let fail!: (error: unknown) => void
  const promise = new Promise<T>((resolve, reject) => {
    answer = resolve
    fail = reject
  })
  return { promise, answer, fail }
}
const settle = () => new Promise((resolve) => setTimeout(resolve))

beforeEach(() => {
  localStorage.clear()
  // This clears the recorded calls but not the answers. Those set in one test remain until another
  // replaces them.
  vi.clearAllMocks()
  setActivePinia(createPinia())
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.mocked(bindPush).mockResolvedValue(null)
  vi.mocked(bindAlias).mockResolvedValue(undefined)
})

describe('the session', () => {
  it('keeps known fields only, and stores them for the next start', () => {
    const user = useUser()
    user.login(resultOf(7))
    user.setUserInfo({ money: '3.50', status: 'banned' } as Partial<UserState>)
    expect(user.money).toBe('3.50')
    expect(user.$state).not.toHaveProperty('status')
    expect(stored()).toMatchObject({ id: 7, money: '3.50', isLogin: true })
  })

  it('a login replaces the received counters only, and an earlier coupon', () => {
    const user = useUser()
    useStatistics().set('order', { pay: 4 })
    user.login({ ...resultOf(7), couponsignature: 'signed' })
    expect(user.couponsignature).toBe('signed')
    user.login(resultOf(7))
    expect(user.couponsignature).toBe('')
    expect(useStatistics().order.pay).toBe(4)
    expect(useStatistics().notice.chat).toBe(2)
  })

  it('updates counters from a late response, except those changed meanwhile', () => {
    const user = useUser()
    user.login(resultOf(7))
    // A counter is kept only if it changed after the request, not in the same millisecond. Asked
    // at 999 and changed at 1000, `chat` keeps its 5; asked at 1000, it would become 2.
    const asked = Date.now() - 1
    useStatistics().set('notice', { chat: 5 })
    user.login({ ...resultOf(7), statistics: { notice: { chat: 2, order: 1, notice: 3, hudong: 0 } } }, asked)
    expect(useStatistics().notice).toEqual({ chat: 5, order: 1, notice: 3, hudong: 0 })
  })

  it('is restored after a restart, unless the server has ended it', () => {
    useUser().login(resultOf(7))
    setActivePinia(createPinia())
    useUser().restore()
    expect(useUser()).toMatchObject({ isLogin: true, id: 7 })

    // This store belongs to the old Pinia and still holds the data of user 7.
    const endedSession = useUser()
    storage.remove('accessToken')
    setActivePinia(createPinia())
    useUser().restore()
    expect(useUser().isLogin).toBe(false)

    // A page of the ended session saves the record again.
    endedSession.setUserInfo({ money: '3.50' })
    // The record is back, but its `token-7` doesn't match the missing access token, so `restore`
    // ignores it.
    setActivePinia(createPinia())
    useUser().restore()
    expect(useUser().isLogin).toBe(false)
  })

  it('removes the data of a user whose session the server has ended', () => {
    // A guest has no stored push alias, which is how `restore` tells these drafts from those of a
    // former user.
    storage.setOfUser('drafts', '门锁密码 2580')
    useUser().restore()
    expect(storage.get('drafts'), 'a guest’s own').toBeDefined()

    useUser().login(resultOf(7))
    storage.remove(...sessionKeys)
    setActivePinia(createPinia())
    useUser().restore()
    expect(storage.get('drafts')).toBeUndefined()
  })

  it('sends no requests for a guest', async () => {
    await useUser().isbindOfficialAccount()
    await useUser().updateuserinfo()
    expect(getOfficialAccountBinding).not.toHaveBeenCalled()
    expect(getUserInfo).not.toHaveBeenCalled()
  })

  it('stores whether the official account is bound, after the server has responded', async () => {
    useUser().login(resultOf(7))
    // `undefined` means not yet known. A new login sets it until the server has answered.
    expect(useUser().isbind).toBeUndefined()
    vi.mocked(getOfficialAccountBinding).mockResolvedValue(1)
    await useUser().isbindOfficialAccount()
    setActivePinia(createPinia())
    useUser().restore()
    expect(useUser().isbind).toBe(true)
  })

  it('ignores the late profile of a former user', async () => {
    const user = useUser()
    user.login(resultOf(7))
    const profile = later<LoginResult>()
    vi.mocked(getUserInfo).mockReturnValue(profile.promise)
    // The request starts in the session of user 7 and is answered in that of user 8. If accepted,
    // it would log in user 7 again and overwrite the token.
    void user.updateuserinfo()
    void user.logout()
    user.login(resultOf(8))
    profile.answer(resultOf(7))
    await settle()
    expect(user.id).toBe(8)
    expect(storage.get('accessToken')).toBe('token-8')
  })
})

describe('a logout', () => {
  it('removes all data immediately, even without a network', async () => {
    const user = useUser()
    user.login(resultOf(7))
    vi.mocked(logout).mockRejectedValue(new Error('no network'))
    // Not awaited yet, because the next checks need the state that `clear` leaves before the
    // request has settled.
    const ended = user.logout()
    expect(user).toMatchObject({ isLogin: false, id: 0, money: '0.00', kejcrmuser: {} })
    expect(useStatistics().notice.chat).toBe(0)
    expect(['vururada:user', 'vururada:statis', 'accessToken'].map((key) => storage.get(key) ?? null)).toEqual([
      null,
      null,
      null,
    ])
    await ended
    // `logout` reads the token and the alias before it clears the storage, so the request still
    // contains them.
    expect(logout).toHaveBeenCalledWith('token-7', expect.anything(), expect.objectContaining({ alias: 'user7' }))
    expect(unbindAlias).not.toHaveBeenCalled()
  })

  // The last two values are the next user's id and the expected number of unbindings. `logout`
  // compares the old alias `user7` with the current user: for 7 it is in use again, for 8 it has
  // to go.
  it.each([
    ['keeps a new session and its pushes if the same user has logged in again', 7, 0],
    ['only stops the pushes of the former user if another one has logged in', 8, 1],
  ])('with a late response %s', async (_, next, unbound) => {
    const user = useUser()
    user.login(resultOf(7))
    const answer = later<unknown>()
    vi.mocked(logout).mockReturnValue(answer.promise)
    const ended = user.logout()
    user.login(resultOf(next, 'new'))
    answer.answer(null)
    await ended
    expect(user).toMatchObject({ isLogin: true, id: next })
    expect(storage.get('accessToken')).toBe('new')
    expect(unbindAlias).toHaveBeenCalledTimes(unbound)
    if (unbound) expect(unbindAlias).toHaveBeenCalledWith('user7')
  })
})

describe('the check at the start', () => {
  type Outcome = Awaited<ReturnType<typeof checkToken>>
  // Starts the check and leaves it unanswered. The returned function answers it and waits for
  // `init`, so a test can act in between.
  const start = (outcome: Outcome) => {
    const check = later<Outcome>()
    vi.mocked(checkToken).mockReturnValue(check.promise)
    const ready = useCommon().init()
    return async () => {
      check.answer(outcome)
      await ready
    }
  }

  // The last value is the expected number of times the configuration is loaded.
  it.each([
    ['ends an invalid session', 'invalid', false, 1],
    ['keeps the session if the response is unclear', 'unclear', true, 1],
    ['keeps the session and sends no further requests without a response', 'unreached', true, 0],
    ['keeps a valid session', 'valid', true, 1],
  ] as const)('%s', async (_, outcome, isLogin, loads) => {
    useUser().login(resultOf(7))
    await start(outcome)()
    expect(useUser().isLogin).toBe(isLogin)
    expect(getAppConfig).toHaveBeenCalledTimes(loads)
  })

  it('doesn’t affect a session that has begun meanwhile', async () => {
    useUser().login(resultOf(7))
    const answer = start('invalid')
    useUser().login(resultOf(8))
    await answer()
    expect(useUser()).toMatchObject({ isLogin: true, id: 8 })
  })

  it('loads the profile if there is only a token', async () => {
    // No user record is stored, so `restore` finds nothing and the nickname has to come from the
    // profile.
    storage.set('accessToken', 'token-7')
    vi.mocked(getUserInfo).mockResolvedValue(resultOf(7))
    await start('valid')()
    expect(useUser()).toMatchObject({ isLogin: true, nickname: '用户7' })
  })
})
