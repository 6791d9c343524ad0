import { defineStore } from 'pinia'
import { bindPush, getBalance, getOfficialAccountBinding, getUserInfo, logout } from '@/api/account'
import { events } from '@/common/events'
import { money } from '@/common/number'
import { unseen } from '@/common/request/failure'
import { beginSession, endSession, hasSession, withinSession, updateSession } from '@/common/session'
import { renew } from '@/platform/pages'
import { bindAlias, pushClientId, unbindAlias } from '@/platform/push'
import { storage } from '@/platform/storage'
import { deviceId } from '@/platform/system'
import { AccountUser, StoredUser, UserStatistics, type LoginResult, type UserState } from '@/types/account'
import { read } from '@/types/reader'

const loggedOut = (): UserState => ({
  id: 0,
  isLogin: false,
  isAppShowFirstCoupon: 0,
  username: '',
  nickname: '',
  mobile: '',
  avatar: '',
  level: 0,
  gender: 0,
  birthday: '',
  bio: '',
  money: '0.00',
  score: 0,
  successions: 0,
  maxsuccessions: 0,
  prevtime: '',
  logintime: '',
  loginip: '',
  jointim: '',
  token: '',
  pushs: true,
  shock: true,
  voice: true,
  isbind: false,
  kejcrmuser: AccountUser.fields.kejcrmuser.none(),
  isviplogo: '',
  couponsignature: '',
  hudong: -1,
  userInfo: {},
})

const storedUser = () => read(StoredUser, storage.get('vururada:user'))

let askedBinding: Promise<number> | undefined

/** The session. `login` is the only way in, `logout` the only way out. */
export const useUser = defineStore('user', {
  state: loggedOut,
  actions: {
    /** Takes over the fields that a session has, and keeps the session for the next start. */
    setUserInfo(record: Partial<UserState>) {
      for (const [key, value] of Object.entries(record)) {
        if (key in this.$state && value !== undefined) Object.assign(this.$state, { [key]: value })
      }
      storage.setOfUser('vururada:user', this.$state)
    },

    /** Also takes over a refresh of the running session, which leaves the switches as the user has set them. */
    login(result: LoginResult, askedAt = Date.now()) {
      const { userinfo, couponsignature = '' } = result
      const isNew = !this.isLogin
      const switches = isNew ? { pushs: true, voice: true, shock: true } : {}
      storage.setOfUser('accessToken', userinfo.token)
      if (isNew) this.isbind = undefined
      this.setUserInfo({ ...switches, ...userinfo, couponsignature, isLogin: true })
      storage.remove('vururada:invite')
      updateSession(result, askedAt)
      if (isNew) beginSession()
      events.emit('userlogin', userinfo)
      this.bindAlias()
    },

    /** Goes on with the session that the last start has left on this phone, if any. */
    restore() {
      // The server has ended the session while the app ran, and the next user must find nothing of the last one's.
      if (!hasSession() && storage.get('unipush_alias')) storage.removeOfUser()
      const stored = storedUser()
      // Without its token the session is over, though a page may have saved the record once more since.
      if (!stored || stored.token !== storage.get('accessToken')) return
      const statistics = read(UserStatistics, storage.get('vururada:statis')) ?? {}
      this.isLogin = true
      this.login({ userinfo: stored, statistics, couponsignature: stored.couponsignature })
    },

    /** Lets pushes for this user reach this phone. */
    bindAlias() {
      const alias = `user${this.id}`
      storage.setOfUser('unipush_alias', alias)
      void unseen(bindPush({ registrationId: storage.get('registerID') ?? '', alias }))
      void unseen(bindAlias(alias))
    },

    async updateuserinfo() {
      if (!this.isLogin || !hasSession()) return
      const askedAt = Date.now()
      const result = await withinSession(getUserInfo())
      this.userInfo = result
      this.hudong = result.userinfo.kejcrmuser.hudong
      this.login(result, askedAt)
    },

    /** The balance of now; pages that pay or show it ask for it. */
    async updateBalance() {
      this.setUserInfo({ money: money(await withinSession(getBalance())) })
    },

    /** Forgets the session on this phone: everything that belongs to the user goes at once. */
    clear() {
      this.$reset()
      askedBinding = undefined
      endSession()
      renew()
    },

    async logout() {
      const token = storage.get<string>('accessToken') ?? ''
      const alias = storage.get<string>('unipush_alias') ?? ''
      const registrationId = storage.get<string>('registerID') ?? ''
      this.clear()
      try {
        await logout(token, deviceId(), { registrationId, alias })
        const isBack = this.isLogin && alias === `user${this.id}`
        if (!isBack) await unbindAlias(alias)
      } catch (error) {
        console.warn(error)
      }
    },

    bindmobile(mobile: string) {
      this.setUserInfo({ mobile })
    },

    /** Answers 1 where the official account is bound, and nothing where the server doesn't say. */
    async isbindOfficialAccount() {
      if (!this.isLogin) return undefined
      // The tab bar and the page above it ask at once.
      askedBinding ??= getOfficialAccountBinding().finally(() => (askedBinding = undefined))
      const binding = await unseen(withinSession(askedBinding))
      if (binding !== undefined) this.setUserInfo({ isbind: binding === 1 })
      return binding
    },

    /** The app-users coupon popup has been seen. */
    updateInfo() {
      this.setUserInfo({ isAppShowFirstCoupon: 0 })
    },
  },
})

/** Id of the user whose pages are open, also before the session is restored; 0 for nobody. */
export const knownUser = () => useUser().id || (storedUser()?.id ?? 0)

/** The push client id of this phone, kept for the logins. */
export async function registerPush() {
  const id = await unseen(pushClientId())
  if (id) storage.set('registerID', id)
}
