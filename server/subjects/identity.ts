/*
 * Verifies a person's real name in two steps that have to happen in order. The face check compares
 * name and number with the simulated register of citizens and remembers a match. The certification
 * then accepts only the same user, number and name as in such a match, and writes them to the
 * account. The matches are shared between the two routes through the state of the simulated world.
 */
import { ageOf, isIdNumber } from '../../src/models/identity'
import { SAME_FACE, type FaceComparison } from '../../src/types/identity'
import { refuse, type Input } from '../base/call'
import { findPicture } from '../base/uploads'
import { state } from '../base/world'
import { isCitizen } from '../outside/citizens'
import { issueToken } from '../outside/ocr'
import { accounts, type Account } from '../records/account'
import type { Routes } from '../records/call'

/** Real-name verification, by identity card and face. */

interface FaceMatch {
  /**
   * All three fields have to agree later, so a match can't be used for another account, number or
   * name.
   */
  user_id: number
  idcard: string
  realname: string
}

/** In characters of Base64. */
const LARGEST_FACE = 1024 * 1024

/**
 * Returned as a normal result, not as a refusal, so the app can tell a wrong face from a failed
 * request.
 */
const OTHER_FACE = 1002

const faceMatches = state((): FaceMatch[] => [])

/**
 * Upper case turns a final x into X. Both routes read the number this way, so the later
 * comparisons don't depend on how it was typed.
 */
const idNumberOf = (input: Input, field: string) => {
  const idNumber = input.text(field).toUpperCase()
  return isIdNumber(idNumber) ? idNumber : refuse('身份证格式错误')
}

/**
 * Returns whether the picture shows somebody else. The simulated face check marks such a picture in its data, a photo
 * is marked by its file name.
 */
function isStrangersFace(input: Input, user: Account): boolean {
  // The image data takes precedence, and the uploaded photo is looked up only without it.
  const face = input.text('image', LARGEST_FACE)
  if (face) return Buffer.from(face, 'base64').includes('stranger')
  const photo = findPicture(user, input.text('image_url')) ?? refuse('未收到人脸照片')
  return photo.file.name.includes('他人')
}

export const routes: Routes = {
  'GET /v1/baidu.ai.Index/getToken': ({ user }) => ({ access_token: issueToken(user.nickname) }),

  'POST /v1/rededa/kejcrmuser/facerealnameauthentication': ({ input, user }): FaceComparison => {
    const idcard = idNumberOf(input, 'id_number')
    const realname = input.text('name')
    if (!isCitizen(realname, idcard)) refuse('姓名与身份证号不一致')
    if (isStrangersFace(input, user)) return { result_code: OTHER_FACE }
    // Reached only after the register and the face have both agreed.
    faceMatches().push({ user_id: user.id, idcard, realname })
    return { result_code: SAME_FACE }
  },

  'POST /v1/rededa/kejcrmuser/certification': ({ input, user }) => {
    const idcard = idNumberOf(input, 'idcard')
    const realname = input.text('realname')
    if (!['idcardfront', 'idcardback'].every((side) => findPicture(user, input.text(side)))) refuse('请上传身份证照片')
    if (user.kejcrmuser.realnameauthentication === 1) refuse('您已完成实名认证，认证信息不可修改')
    // Without this flag the request ends here. Its number and pictures have been checked, but
    // nothing is stored.
    if (input.number('realnameauthentication') !== 1) return
    if (ageOf(idcard) < 18) refuse('未满18岁不能接单！')
    // One identity card can verify a single account.
    if (accounts().some((account) => account.idcard === idcard)) refuse('该身份证已认证其他账号')

    const isOwn = (match: FaceMatch) =>
      match.user_id === user.id && match.idcard === idcard && match.realname === realname
    if (!faceMatches().some(isOwn)) refuse('请先完成人脸识别')
    // The number is stored on the account itself, where the check for duplicates looks for it.
    user.idcard = idcard
    Object.assign(user.kejcrmuser, { realname, realnameauthentication: 1 })
  },
}
