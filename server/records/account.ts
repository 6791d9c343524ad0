import { scryptSync, timingSafeEqual } from 'node:crypto'
import type { AccountSwitches, AccountUser } from '../../src/types/account'
import { refuse, type Input, nextId } from '../base/call'
import { state } from '../base/world'

/** An account, with all fields that the server stores. */
export interface Account extends Omit<AccountUser, 'token'> {
  status: string
  email: string
  idcard: string
  switches: AccountSwitches
  password?: string
  /** The user's ids at the providers of third-party login, by platform code. */
  providers: Record<string, string>
  /** Whether the official WeChat account is bound, which happens outside the app. */
  officialAccount: boolean
  inviter?: number
  couponsignature?: string
  /** Whether the user has had an account before, and gets no offers for new users. */
  isReturning: boolean
}

const hash = (password: string) => scryptSync(password, 'tovimo', 32, { N: 1024 })

export const hashPassword = (password: string) => hash(password).toString('hex')

const NO_PASSWORD = '0'.repeat(64)

/** Also hashes without an account. Otherwise the response time would reveal who has one. */
export const isRightPassword = (account: Account | undefined, password: string): account is Account =>
  timingSafeEqual(Buffer.from(account?.password ?? NO_PASSWORD, 'hex'), hash(password))

const newAccount = (record: Partial<Account>): Account => ({
  id: 0,
  username: '',
  nickname: `宠友${record.id}`,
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
  jointim: '2026-12-01',
  kejcrmuser: { realname: '', realnameauthentication: 0, clearertime: '', hudong: 0 },
  isviplogo: '',
  isAppShowFirstCoupon: 0,
  status: 'normal',
  email: '',
  idcard: '',
  switches: {
    isemailsend: 0,
    issignin: 0,
    ispersonaldynamic: 1,
    isservicereport: 0,
    isfocusfan: 1,
    isshowyearcost: 0,
  },
  providers: {},
  officialAccount: false,
  isReturning: false,
  ...record,
})

/** Accounts for trying out the app, with their passwords in the README. The third is banned, the fourth has a shop. */
const seededAccounts = (): Account[] => [
  newAccount({
    id: 1,
    username: 'xiaoman',
    nickname: '林小满',
    mobile: '13800138000',
    password: hashPassword('maomao2026'),
    avatar: '/uploads/avatar/1.png',
    gender: 0,
    birthday: '1996-05-20',
    bio: '两只猫和一只柯基的铲屎官',
    level: 3,
    money: '268.50',
    score: 1260,
    successions: 3,
    maxsuccessions: 12,
    jointim: '2025-03-08',
    isviplogo: '/assets/img/user/vipuser.png',
    idcard: '310104199605202348',
    kejcrmuser: { realname: '林小满', realnameauthentication: 1, clearertime: '2023', hudong: 0 },
  }),
  newAccount({
    id: 2,
    username: 'chenmo',
    nickname: '陈默和豆包',
    mobile: '13900139000',
    password: hashPassword('wangwang2026'),
    avatar: '/uploads/avatar/2.png',
    gender: 1,
    birthday: '1990-11-02',
    bio: '周末带金毛去爬山',
    level: 1,
    money: '35.00',
    score: 80,
    jointim: '2026-06-18',
  }),
  newAccount({
    id: 3,
    username: 'zhouye',
    nickname: '周野的橘猫',
    mobile: '13700137000',
    password: hashPassword('miaomiao2026'),
    avatar: '/uploads/avatar/3.png',
    gender: 1,
    money: '12.00',
    jointim: '2026-09-02',
    status: 'banned',
  }),
  newAccount({
    id: 4,
    username: 'shentang',
    nickname: '沈棠',
    mobile: '13600136000',
    password: hashPassword('tuantuan2026'),
    avatar: '/uploads/avatar/19.png',
    gender: 0,
    birthday: '1992-03-14',
    bio: '汪汪乐园店主，三只狗的室友',
    level: 2,
    jointim: '2025-07-01',
    idcard: '31010519920314302X',
    kejcrmuser: { realname: '沈棠', realnameauthentication: 1, clearertime: '2019', hudong: 0 },
  }),
]

export const accounts = state(seededAccounts)

/** Accounts by id. A map, because lists look up an account for each row, and there can be any number of accounts. */
const accountsById = state(() => new Map(accounts().map((account) => [account.id, account])))

export const accountById = (id: number) => accountsById().get(id)

/** Returns what identifies the user: the phone number and the ids at login providers. */
const identitiesOf = ({ mobile, providers = {} }: Partial<Account>) => [
  ...(mobile ? [mobile] : []),
  ...Object.entries(providers).map((provider) => provider.join(' ')),
]

/** Ids of all accounts that ever existed, closed ones included, by phone number and provider id. */
const accountIdsByIdentity = state(() => {
  const idsByIdentity = new Map<string, Set<number>>()
  seededAccounts().forEach((account) => storeIdentities(idsByIdentity, account))
  return idsByIdentity
})

const storeIdentities = (idsByIdentity: Map<string, Set<number>>, account: Account) => {
  for (const identity of identitiesOf(account))
    idsByIdentity.set(identity, new Set(idsByIdentity.get(identity)).add(account.id))
}

/** Returns the ids of all accounts, closed ones included, that have had the same phone number or provider id. */
export const accountIdsOf = (record: Partial<Account>) =>
  identitiesOf(record).flatMap((identity) => [...(accountIdsByIdentity().get(identity) ?? [])])

/** Has to be called when an account gets a new phone number or login provider. */
export const storeIdentity = (account: Account) => storeIdentities(accountIdsByIdentity(), account)

export function createAccount(record: Partial<Account>): Account {
  const id = nextId()
  const account = newAccount({ username: `tovimo${id}`, isReturning: accountIdsOf(record).length > 0, ...record, id })
  accounts().push(account)
  accountsById().set(id, account)
  storeIdentity(account)
  return account
}

export function removeAccount(account: Account) {
  accounts().splice(accounts().indexOf(account), 1)
  accountsById().delete(account.id)
}

export const accountByMobile = (mobile: string) => accounts().find((account) => mobile && account.mobile === mobile)

/** Reads the phone number from a request. */
export function readMobile(input: Input): string {
  const mobile = input.text('mobile')
  return /^1\d{10}$/.test(mobile) ? mobile : refuse('请输入正确的手机号')
}
