import { defineStore } from 'pinia'
import { bindPush, getBalance, getOfficialAccountBinding, getUserInfo, logout } from '@/api/account'
import { events } from '@/common/events'
import { money } from '@/common/number'
import { unseen } from '@/common/request/failure'
import { beginSession, endSession, hasToken, withinSession, updateSession } from '@/common/session'
import { rebuildPages } from '@/platform/pages'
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

let bindingRequest: Promise<number> | undefined

/** The session. `login` starts or refreshes it. `logout` ends it on the server as well, `clear` only on this phone. */
export const useUser = defineStore('user', {
  state: loggedOut,
  actions: {
    /** Changes fields of the session, ignoring unknown ones, and stores it for the next start. */
    setUserInfo(record: Partial<UserState>) {
      for (const [key, value] of Object.entries(record)) {
        if (key in this.$state && value !== undefined) Object.assign(this.$state, { [key]: value })
      }
      storage.setOfUser('vururada:user', this.$state)
    },

    /** Starts a session, or refreshes the current one without changing the user's switches. */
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

    /** Restores the stored session of the last start, if there is one. */
    restore() {
      // The server ended the session while the app was running. The next user must not see the former user's data.
      if (!hasToken() && storage.get('unipush_alias')) storage.removeOfUser()
      const stored = storedUser()
      // Without the token the session is over, even if a page has saved the record again.
      if (!stored || stored.token !== storage.get('accessToken')) return
      const statistics = read(UserStatistics, storage.get('vururada:statis')) ?? {}
      this.isLogin = true
      this.login({ userinfo: stored, statistics, couponsignature: stored.couponsignature })
    },

    /** Subscribes this phone to the user's push messages. */
    bindAlias() {
      const alias = `user${this.id}`
      storage.setOfUser('unipush_alias', alias)
      void unseen(bindPush({ registrationId: storage.get('registerID') ?? '', alias }))
      void unseen(bindAlias(alias))
    },

    async updateuserinfo() {
      if (!this.isLogin || !hasToken()) return
      const askedAt = Date.now()
      const result = await withinSession(getUserInfo())
      this.userInfo = result
      this.hudong = result.userinfo.kejcrmuser.hudong
      this.login(result, askedAt)
    },

    /** Loads the current balance. */
    async updateBalance() {
      this.setUserInfo({ money: money(await withinSession(getBalance())) })
    },

    /** Ends the session on this phone and removes all data of the user. */
    clear() {
      this.$reset()
      bindingRequest = undefined
      endSession()
      rebuildPages()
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

    /** Returns 1 if the official WeChat account is bound, or `undefined` if the server didn't respond. */
    async isbindOfficialAccount() {
      if (!this.isLogin) return undefined
      // The tab bar and the page call this at the same time.
      bindingRequest ??= getOfficialAccountBinding().finally(() => (bindingRequest = undefined))
      const binding = await unseen(withinSession(bindingRequest))
      if (binding !== undefined) this.setUserInfo({ isbind: binding === 1 })
      return binding
    },

    /** Remembers that the popup with the coupon for app users was shown. */
    updateInfo() {
      this.setUserInfo({ isAppShowFirstCoupon: 0 })
    },
  },
})

/** Returns the id of the current user, even before the session is restored; 0 for a guest. */
export const currentUserId = () => useUser().id || (storedUser()?.id ?? 0)

/** Stores this phone's push client id, which logins send. */
export async function registerPush() {
  const id = await unseen(pushClientId())
  if (id) storage.set('registerID', id)
}
