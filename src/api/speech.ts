import { RequestFailure } from '@/common/request/failure'
import { $api } from '@/common/request/request'
import { config, networkTimeout } from '@/config'
import { http } from '@/platform/http'
import { list, orEmpty, read, record, text, type Reader } from '@/types/reader'

/** The recognised texts of the speech service, the most likely one first. */
const Recognised = record({ result: list(text) })

/** Returns the recognised text of an uploaded recording; empty if no speech was recognised. */
export async function recogniseRecording(audioFile: string): Promise<string> {
  const { result } = await $api.get({
    url: '/v1/baidu.aispeech.Index/speechIdentify',
    reads: orEmpty(Recognised),
    data: { audioFile, format: 'pcm', rate: '16000' },
  })
  return result[0] ?? ''
}

/** Returns the keys for direct calls to the speech service. */
export const getSpeechKeys = () =>
  $api.get({
    url: '/v1/rededa/speechrecognition/index',
    reads: list(record({ apikey: text, secretkey: text })),
    data: { type: 0, platform: 0 },
  })

/** Calls the speech service. It doesn't use `$api`, because that logs requests. */
async function request<Answer>(reads: Reader<Answer>, path: string, query: Record<string, string>, audio?: Blob) {
  const response = await http({
    method: 'POST',
    url: `${config.speechurl}${path}?${new URLSearchParams(query)}`,
    headers: audio ? { 'Content-Type': 'audio/pcm;rate=16000' } : {},
    body: audio,
    timeout: networkTimeout.request,
  })
  if (response.statusCode !== 200) throw new RequestFailure(response)
  return read(reads, response.data)
}

export const getSpeechToken = async (client_id: string, client_secret: string) =>
  (
    await request(record({ access_token: text }), '/oauth/2.0/token', {
      grant_type: 'client_credentials',
      client_id,
      client_secret,
    })
  )?.access_token ?? ''

/** Returns the recognised text of raw PCM audio with 16 kHz. */
export const recogniseAudio = async (token: string, audio: Blob) =>
  (await request(Recognised, '/server_api', { dev_pid: '1537', cuid: 'tovimo', token }, audio))?.result[0]
