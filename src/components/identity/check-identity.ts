import { uploadFile } from '@/api/common'
import { certify, compareFace, type IdCard } from '@/api/identity'
import { checkFace } from '@/platform/face-check'
import { chooseFile } from '@/platform/files'
import { compressImage } from '@/platform/pictures'
import { loading, modal, toast } from '@/platform/ui'
import { useCommon } from '@/store/modules/common'
import { SAME_FACE, type FacePicture } from '@/types/identity'

interface FaceMethod {
  /** Title of the message when the comparison fails. */
  failure: string
  /** Takes a picture of the user's face. Returns nothing if the user has cancelled. */
  capture: () => Promise<File | string | undefined>
}

const PASSED = 200

async function takePhoto() {
  if (!(await modal({ title: '提示', content: '将前往人脸识别，拍照确认', confirmText: '前往', cancelText: '取消' })))
    return undefined
  const [photo] = await chooseFile({ accept: 'image/*', camera: 'user' })
  if (!photo) toast('取消人脸识别')
  return photo
}

async function recordFace() {
  const confirmed = await modal({
    title: '确认',
    content: '确认身份信息无误。即将前往人脸检测，将调用你的摄像头拍摄一段视频，请保证当前环境光线良好',
    confirmText: '前往识别',
  })
  if (!confirmed) return undefined
  const { code, image } = await checkFace()
  return code === PASSED ? image : undefined
}

/** The methods of taking the user's face, by the platform's setting `verifyways`. */
const faceMethods: Partial<Record<number, FaceMethod>> = {
  0: { failure: '认证失败！', capture: takePhoto },
  1: { failure: '检测失败！', capture: recordFace },
}

async function uploadFace(face: File | string): Promise<FacePicture> {
  if (typeof face === 'string') return { image: face }
  // A picture that the phone can't read is sent unchanged: the server decides whether it accepts it.
  const { fullurl } = await uploadFile(await compressImage(face).catch(() => face))
  return { image_url: fullurl }
}

/** Lets the server compare the user's face with the holder of the card. Returns whether they match. */
async function certifyFace(
  face: File | string,
  { idcard, realname, ...pictures }: IdCard,
  failure: string,
): Promise<boolean> {
  const endLoading = loading('认证中')
  try {
    const picture = await uploadFace(face)
    const comparison = await compareFace({ id_number: idcard, name: realname }, picture).catch(() => undefined)
    if (!comparison) {
      void modal({ title: failure, content: '请确认身份信息无误', showCancel: false })
      return false
    }
    const isMatch = comparison.result_code === SAME_FACE
    await certify({ ...pictures, idcard, realname, realnameauthentication: isMatch ? 1 : 0 })
    toast(isMatch ? '认证成功' : '认证失败，请重新认证！')
    return isMatch
  } finally {
    endLoading()
  }
}

/**
 * Checks the user's face by the method that the platform has set. Returns whether the user's identity is now verified.
 */
export async function checkIdentity(card: IdCard): Promise<boolean> {
  const common = useCommon()
  const method = faceMethods[common.tvmappConfig.vuruRadaConfig?.config.verifyways ?? -1]
  // Reloads the setting for the next attempt.
  void common.getInfo()
  const face = await method?.capture()
  if (!method || !face || !(await certifyFace(face, card, method.failure))) return false
  await common.getInfo()
  return true
}
