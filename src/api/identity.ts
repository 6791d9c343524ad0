import { $api } from '@/common/request/request'
import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { FaceComparison, RecognisedText, type FacePicture } from '@/types/identity'
import { needed, orDefault, read, record, text } from '@/types/reader'

/** Real-name verification. */

interface Person {
  id_number: string
  name: string
}

/** An identity card: the addresses of its pictures, its number and the name of its holder. */
export interface IdCard {
  idcardfront: string
  idcardback: string
  idcard: string
  realname: string
}

interface Certification extends IdCard {
  /** 1 if the face matched. */
  realnameauthentication: 0 | 1
}

export const compareFace = (person: Person, face: FacePicture) =>
  $api.post({
    url: '/v1/rededa/kejcrmuser/facerealnameauthentication',
    reads: orDefault(FaceComparison),
    data: { ...person, ...face },
  })

export const certify = (certification: Certification) =>
  $api.post({ url: '/v1/rededa/kejcrmuser/certification', data: { ...certification } })

/** Returns the platform's access token for the text recognition service. */
export const getRecognitionToken = () =>
  $api.get({ url: '/v1/baidu.ai.Index/getToken', reads: record({ access_token: needed(text) }) })

/** Recognises the text in an uploaded picture. Returns `undefined` if the service is unavailable. */
export async function recogniseText(url: string, access_token: string): Promise<RecognisedText | undefined> {
  const { statusCode, data } = await http({
    method: 'POST',
    url: `${config.ocrurl}/rest/2.0/ocr/v1/accurate_basic`,
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: new URLSearchParams({ url, access_token }).toString(),
    timeout: networkTimeout.request,
  })
  return statusCode === 200 ? read(RecognisedText, data) : undefined
}
