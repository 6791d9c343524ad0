import { randomUUID } from 'node:crypto'
import { refuse, type Input } from '../base/call'
import { proofs } from '../base/proofs'
import { signedProofs } from '../base/signed-proofs'

/** The mobile operator, which knows a phone's number and confirms it to the platform. */

const phoneProofs = signedProofs<{ openid: string; number: string }>()
/** The confirmed numbers of phones that are about to log in. */
const confirmedNumbers = proofs<string>(1)

/** Returns whether the operator has just confirmed this number. Each confirmation is valid for one login. */
export const isNumberConfirmed = (number: string) => confirmedNumbers.take(number) !== undefined

export const operatorFunctions = {
  /** Called by the login sheet, with the number from the phone's SIM card. */
  operatorAuthorize(input: Input) {
    const number = input.text('number')
    if (!/^1\d{10}$/.test(number)) refuse('SIM 卡无法识别')
    const openid = randomUUID()
    return { access_token: phoneProofs.issue({ openid, number }), openid }
  },

  getPhoneNumber(input: Input) {
    const phone = phoneProofs.take(input.text('access_token'), ({ openid }) => openid === input.text('openid'))
    const { number } = phone ?? refuse('授权已失效')
    confirmedNumbers.add(number, number)
    return number
  },
}
