import { randomUUID } from 'node:crypto'
import { refuse, type Input } from '../call'
import { state } from '../world'

/** The mobile carrier: it knows the number of the phone that asks, and vouches for it to the platform. */

const GOOD_FOR = 5 * 60_000

const authorised = state(() => new Map<string, { openid: string; number: string; until: number }>())

function numberOf(token: string, openid: string): string | undefined {
  const known = authorised().get(token)
  return known?.openid === openid && known.until > Date.now() ? known.number : undefined
}

/** The phone number behind a carrier login. It is good for one login. */
export function authorisedNumber(token: string, openid: string): string | undefined {
  const number = numberOf(token, openid)
  if (number) authorised().delete(token)
  return number
}

export const carrierFunctions = {
  /** The login sheet's own call: the phone's SIM card says which number it is. */
  carrierAuthorize(input: Input) {
    const number = input.text('number')
    if (!/^1\d{10}$/.test(number)) refuse('SIM 卡无法识别')
    const pair = { access_token: randomUUID(), openid: randomUUID() }
    authorised().set(pair.access_token, { openid: pair.openid, number, until: Date.now() + GOOD_FOR })
    return pair
  },

  getPhoneNumber: (input: Input) => numberOf(input.text('access_token'), input.text('openid')) ?? refuse('授权已失效'),
}
