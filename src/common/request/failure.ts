import { trackSession, openLogin } from '@/common/session'
import type { HttpResponse } from '@/platform/http'
import { PhoneFailure } from '@/platform/phone-failure'
import { modal, toast } from '@/platform/ui'
import type { ApiEnvelope } from '@/types/common'

export const NO_NETWORK = '网络异常！请稍后重试！或返回重新打开！'
const UNKNOWN = '出了点问题，请稍后重试'

/** A request that the server refused or never responded to. Its message is meant for the user. */
export class RequestFailure extends Error {
  override readonly name = 'RequestFailure'
  readonly statusCode?: number
  /** The response body, if it is an envelope. */
  readonly data?: ApiEnvelope
  readonly errMsg: string

  constructor(
    { statusCode, data, errMsg }: HttpResponse,
    /** Returns whether the session that the request belongs to is still running. */
    readonly isCurrent = trackSession(),
  ) {
    const envelope = isEnvelope(data) ? data : undefined
    super(failureText(statusCode, envelope))
    this.statusCode = statusCode
    this.data = envelope
    this.errMsg = errMsg
  }

  /**
   * Whether the server refused the request, so that nothing has changed. After a server error or without a response,
   * the outcome is unknown.
   */
  get isRefusal(): boolean {
    return this.data !== undefined && this.data.code !== 1 && Number(this.statusCode) < 500
  }

  /** Whether the request timed out. The server may still be processing it. */
  get isTimeout(): boolean {
    return this.errMsg === 'request:fail timeout'
  }
}

/**
 * Returns the failure for a record that the response doesn't contain, where a retry wouldn't help. `msg` is shown to
 * the user.
 */
export const missingRecord = (msg: string) =>
  new RequestFailure({ statusCode: 200, data: { code: 0, msg, data: null }, errMsg: 'request:ok' })

export const isEnvelope = (body: unknown): body is ApiEnvelope =>
  typeof body === 'object' && body !== null && typeof (body as ApiEnvelope).code === 'number'

function failureText(status: number | undefined, envelope: ApiEnvelope | undefined): string {
  if (status === 404) return 'API接口不存在'
  // The server reports success, but the response lacks the requested record.
  if (envelope?.code === 1) return UNKNOWN
  if (status === 200 || status === 401 || status === 403) return envelope?.msg || NO_NETWORK
  return NO_NETWORK
}

/** Returns whether the request failed because the user isn't logged in. */
export const needsLogin = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && error.data?.code === 401

/** Returns whether the server refused the request of a logged-in user. A retry wouldn't help. */
export const isRefused = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && error.isRefusal && !needsLogin(error)

/** Returns the message to show for a failure. */
export const failureMessage = (error: unknown) =>
  error instanceof RequestFailure || error instanceof PhoneFailure ? error.message : UNKNOWN

/** Shows the user why something failed, unless the user cancelled it. */
export async function showFailure(error: unknown) {
  if (error instanceof PhoneFailure && error.cancelled) return
  if (!needsLogin(error)) return toast(failureMessage(error))
  // The user has logged out since.
  if (!error.isCurrent()) return
  if (await modal({ title: '提示', content: error.message, confirmText: '去登录' })) openLogin()
}

/** For calls that the user didn't ask for: a failure is only logged, and the result is `undefined`. */
export async function unseen<T>(request: Promise<T>): Promise<T | undefined> {
  try {
    return await request
  } catch (error) {
    console.warn(error)
    return undefined
  }
}

/** For secondary calls of a page: shows a failure only if the server gave a reason. */
export const showRefusal = (error: unknown) => toast(error instanceof RequestFailure ? error.data?.msg : undefined)
