/*
 * Gathers the function tables of six modules into one and calls a function from it by name. Where
 * two tables share a name, the one spread later wins.
 */
import { Input } from './base/call'
import { providerFunctions } from './outside/oauth'
import { cardReaderFunctions } from './outside/ocr'
import { operatorFunctions } from './outside/operator'
import { paymentFunctions } from './outside/payments'
import { pushFunctions } from './outside/push'
import { sitterAppFunctions } from './records/sitter-app'

/** The app's cloud functions, and the functions of other companies that the phone calls for the app. */
const functions: Record<string, (input: Input) => unknown> = {
  ...operatorFunctions,
  ...providerFunctions,
  ...cardReaderFunctions,
  ...paymentFunctions,
  ...pushFunctions,
  ...sitterAppFunctions,
}

export async function callFunction(name: string, request: Request): Promise<Response> {
  // Only the table's own keys count, so a name like "toString" gets the 404 too.
  if (!Object.hasOwn(functions, name)) return Response.json({ message: `没有云函数 ${name}` }, { status: 404 })
  const body: unknown = await request.json().catch(() => ({}))
  // JSON leaves out undefined, so a function without a result answers null.
  return Response.json({ result: functions[name]!(new Input(body)) ?? null })
}
