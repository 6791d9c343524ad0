import { $api } from '@/common/request/request'

/** Turns a recording that the server has into text; an empty one when nothing was understood. */
export async function identifySpeech(audioFile: string): Promise<string> {
  const format = audioFile.split('.').at(-1)
  const { result } = await $api.get<{ result: string[] }>({
    url: '/v1/baidu.aispeech.Index/speechIdentify',
    shape: ['result[]'],
    data: { audioFile, format, rate: '16000' },
  })
  return result[0] ?? ''
}
