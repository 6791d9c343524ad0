import { randomUUID } from 'node:crypto'
import { refuse, type Input } from '../base/call'
import { proofs } from '../base/proofs'
import { signed } from '../base/signed'

/** The mobile carrier: it knows the number of the phone that asks, and vouches for it to the platform. */

const authorised = signed<{ openid: string; number: string }>()
/** Numbers of phones that are about to log in. */
const vouched = proofs<string>(1)

/** Whether the carrier has just vouched for a phone with this number. That is good for one login. */
export const isVouched = (number: string) => vouched.take(number) !== undefined

export const carrierFunctions = {
  /** The login sheet's own call: the phone's SIM card says which number it is. */
  carrierAuthorize(input: Input) {
    const number = input.text('number')
    if (!/^1\d{10}$/.test(number)) refuse('SIM 卡无法识别')
    const openid = randomUUID()
    return { access_token: authorised.issue({ openid, number }), openid }
  },

  getPhoneNumber(input: Input) {
    const known = authorised.take(input.text('access_token'), ({ openid }) => openid === input.text('openid'))
    const { number } = known ?? refuse('授权已失效')
    vouched.keep(number, number)
    return number
  },
}
