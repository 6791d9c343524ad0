import { whileSession, openLogin } from '@/common/session'
import type { HttpAnswer } from '@/platform/http'
import { PhoneFailure } from '@/platform/phone-failure'
import { modal, toast } from '@/platform/ui'
import type { ApiEnvelope } from '@/types/common'

export const NO_NETWORK = '网络异常！请稍后重试！或返回重新打开！'
const UNKNOWN = '出了点问题，请稍后重试'

/** A request that was refused or never answered. Its message is meant for the user. */
export class RequestFailure extends Error {
  override readonly name = 'RequestFailure'
  readonly statusCode?: number
  /** The server's envelope, when there is one. */
  readonly data?: ApiEnvelope
  readonly errMsg: string

  constructor(
    { statusCode, data, errMsg }: HttpAnswer,
    /** Whether the session that the request belongs to still runs. */
    readonly isCurrent = whileSession(),
  ) {
    const envelope = isEnvelope(data) ? data : undefined
    super(failureText(statusCode, envelope))
    this.statusCode = statusCode
    this.data = envelope
    this.errMsg = errMsg
  }

  /** The server has said no, so nothing has happened. After an error of the server's, or silence, nobody knows. */
  get isRefusal(): boolean {
    return this.data !== undefined && this.data.code !== 1 && Number(this.statusCode) < 500
  }

  /** The app has stopped waiting, but the server may still be at work. */
  get isLate(): boolean {
    return this.errMsg === 'request:fail timeout'
  }
}

/** For a record that an answer simply doesn't have: another try would end like this one. `msg` tells the user. */
export const absence = (msg: string) =>
  new RequestFailure({ statusCode: 200, data: { code: 0, msg, data: null }, errMsg: 'request:ok' })

export const isEnvelope = (body: unknown): body is ApiEnvelope =>
  typeof body === 'object' && body !== null && typeof (body as ApiEnvelope).code === 'number'

function failureText(status: number | undefined, envelope: ApiEnvelope | undefined): string {
  if (status === 404) return 'API接口不存在'
  // The server agrees, but its answer lacks what was asked for.
  if (envelope?.code === 1) return UNKNOWN
  if (status === 200 || status === 401 || status === 403) return envelope?.msg || NO_NETWORK
  return NO_NETWORK
}

/** The session is over, or there never was one: only a login helps. */
export const needsLogin = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && error.data?.code === 401

/** The server has said no to this user, who is logged in: another try would end like this one. */
export const isRefused = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && error.isRefusal && !needsLogin(error)

/** The text to show for any failure. */
export const failureMessage = (error: unknown) =>
  error instanceof RequestFailure || error instanceof PhoneFailure ? error.message : UNKNOWN

/** Tells the user why something failed, unless the user has called it off. */
export async function tell(error: unknown) {
  if (error instanceof PhoneFailure && error.cancelled) return
  if (!needsLogin(error)) return toast(failureMessage(error))
  // The user has left that session, and knows it.
  if (!error.isCurrent()) return
  if (await modal({ title: '提示', content: error.message, confirmText: '去登录' })) openLogin()
}

/** For calls that the user hasn't asked for: a failure is logged, nobody is told, and the answer is nothing. */
export async function unseen<T>(answer: Promise<T>): Promise<T | undefined> {
  try {
    return await answer
  } catch (error) {
    console.warn(error)
    return undefined
  }
}

/** For calls beside what a page is about: their failure is only told where the server has given a reason. */
export const tellRefusal = (error: unknown) => toast(error instanceof RequestFailure ? error.data?.msg : undefined)
