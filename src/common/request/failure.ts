import type { HttpAnswer } from '@/platform/http'
import { PhoneFailure } from '@/platform/phone-failure'
import { toast } from '@/platform/ui'
import type { ApiEnvelope } from '@/types/common'

const NO_NETWORK = '网络异常！请稍后重试！或返回重新打开！'

/** A request that was refused or never answered. Its message is what the user may read. */
export class RequestFailure extends Error {
  override readonly name = 'RequestFailure'
  readonly statusCode?: number
  /** The server's envelope, when there is one. */
  readonly data?: ApiEnvelope
  readonly errMsg: string

  constructor({ statusCode, data, errMsg }: HttpAnswer) {
    const envelope = isEnvelope(data) ? data : undefined
    super(failureText(statusCode, envelope))
    this.statusCode = statusCode
    this.data = envelope
    this.errMsg = errMsg
  }
}

export const isEnvelope = (body: unknown): body is ApiEnvelope =>
  typeof body === 'object' && body !== null && typeof (body as ApiEnvelope).code === 'number'

function failureText(status: number | undefined, envelope: ApiEnvelope | undefined): string {
  if (status === 404) return 'API接口不存在'
  if (status === 200 || status === 401 || status === 403) return envelope?.msg ?? NO_NETWORK
  return NO_NETWORK
}

/** The session is over, or there never was one: only a login helps. */
export const needsLogin = (error: unknown) => error instanceof RequestFailure && error.data?.code === 401

/** The text to show for any failure. */
export const failureMessage = (error: unknown) =>
  error instanceof RequestFailure || error instanceof PhoneFailure ? error.message : NO_NETWORK

/** For what loads beside the things that a page shows: only the server's own words are worth a message. */
export const tellRefusal = (error: unknown) => void toast(error instanceof RequestFailure ? error.data?.msg : undefined)
