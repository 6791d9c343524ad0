/*
 * Posts JSON to a cloud function and unwraps `result` from the response.
 */
import { config, networkTimeout } from '@/config'
import { http } from './http'
import { PhoneFailure, UNKNOWN_OUTCOME } from './phone-failure'

/** Calls a cloud function of the app. */
export async function callFunction<Result = unknown>(name: string, data: Record<string, unknown>): Promise<Result> {
  const { statusCode, data: body } = await http({
    method: 'POST',
    url: `${config.cloudurl}/${name}`,
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(data),
    timeout: networkTimeout.request,
  })
  const { result, message } = (body ?? {}) as { result?: Result; message?: string }
  // A message from the function is shown as it is. Without one, the failure carries
  // `UNKNOWN_OUTCOME`, so callers can tell the two apart.
  if (statusCode !== 200)
    throw message ? new PhoneFailure(message) : new PhoneFailure('网络异常，请稍后重试', UNKNOWN_OUTCOME)
  return result as Result
}
