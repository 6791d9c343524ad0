import { withExplanation } from './permissions'
import { PhoneFailure } from './phone-failure'

export interface Recording {
  /** The length so far in seconds. */
  readonly seconds: number
  /** Ends the recording. Returns the sound and its length in seconds. */
  stop(): Promise<{ file: File; duration: number }>
  /** Ends the recording and discards the sound. */
  cancel(): void
}

const types = ['audio/mp4', 'audio/webm', 'audio/ogg']

/** Records from the microphone after the user has allowed it. The recording ends automatically after `maxSeconds`. */
export async function recordAudio({ maxSeconds = 60 } = {}): Promise<Recording> {
  const stream = await withExplanation('RECORD_AUDIO', async () => {
    try {
      return await navigator.mediaDevices.getUserMedia({ audio: true })
    } catch (error) {
      const isDenied = (error as Error).name === 'NotAllowedError'
      throw new PhoneFailure(isDenied ? '麦克风权限未开启，请在设置中允许后再试' : '没有可用的麦克风')
    }
  })

  const type = types.find((mediaType) => MediaRecorder.isTypeSupported(mediaType)) ?? ''
  const recorder = new MediaRecorder(stream, { mimeType: type })
  const parts: Blob[] = []
  const startedAt = Date.now()
  let endedAt: number | undefined
  recorder.ondataavailable = ({ data }) => parts.push(data)
  const stopped = new Promise<void>((resolve) => {
    recorder.onstop = () => resolve()
  })

  const finish = () => {
    clearTimeout(timer)
    endedAt ??= Date.now()
    if (recorder.state !== 'inactive') recorder.stop()
    stream.getTracks().forEach((track) => track.stop())
  }
  const timer = setTimeout(finish, maxSeconds * 1000)
  const seconds = () => ((endedAt ?? Date.now()) - startedAt) / 1000
  recorder.start()

  return {
    get seconds() {
      return seconds()
    },
    async stop() {
      finish()
      await stopped
      return { file: new File(parts, `voice.${type.split('/')[1]}`, { type }), duration: seconds() }
    },
    cancel: finish,
  }
}
