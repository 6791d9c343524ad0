import { cameraPreview } from './camera'
import { PhoneFailure } from './phone-failure'
import { openSocket, type Socket } from './socket'

interface PusherHandlers {
  /** The line to the viewers broke. It is taken up again until the pusher stops. */
  onDrop: () => void
  /** The server takes no more of this stream. */
  onOver: () => void
}

interface LivePusher {
  start(url: string): void
  switchCamera(): Promise<void>
  /** Shows the picture again after the page was out of sight. */
  wake(): Promise<void>
  stop(): void
  /** Lets go of the camera as well. */
  close(): void
}

const RETRY_DELAY = 1500
const CHUNK = 250

interface RecorderOptions extends MediaRecorderOptions {
  /** How many pictures come between those that need no other. With none a viewer can begin at any of them. */
  videoKeyFrameIntervalCount: number
}
/** Every browser plays the first, and Safari plays and records little else. */
const types = [
  'video/mp4;codecs=avc1.42E01E,mp4a.40.2',
  'video/mp4;codecs=avc1.42E01E,opus',
  'video/webm;codecs=vp8,opus',
]
const film: RecorderOptions = {
  videoBitsPerSecond: 900_000,
  videoKeyFrameIntervalCount: 0,
}

/** Shows what the camera sees, and sends that with its sound to a stream. */
export async function livePusher(video: HTMLVideoElement, { onDrop, onOver }: PusherHandlers): Promise<LivePusher> {
  const mimeType = types.find((type) => window.MediaRecorder?.isTypeSupported(type))
  if (!mimeType) throw new PhoneFailure('当前浏览器不能直播，请更新系统或换一台手机开播')
  const camera = await cameraPreview(video)
  let line: Socket | undefined
  let recorder: MediaRecorder | undefined

  function pause() {
    if (recorder) recorder.ondataavailable = null
    if (recorder?.state === 'recording') recorder.stop()
    recorder = undefined
  }
  function record() {
    pause()
    // Whatever came before belongs to another film.
    line?.send(mimeType!)
    recorder = new MediaRecorder(camera.stream, { ...film, mimeType })
    recorder.ondataavailable = ({ data }) => line?.send(data)
    recorder.start(CHUNK)
  }
  function stop() {
    pause()
    line?.close()
    line = undefined
  }

  /** What another camera sees is another film. */
  async function change(camera: () => Promise<void>) {
    const isRecording = Boolean(recorder)
    pause()
    try {
      await camera()
    } finally {
      if (isRecording && line) record()
    }
  }

  return {
    start(url) {
      stop()
      const onText = () => {
        stop()
        onOver()
      }
      line = openSocket(url, { onOpen: record, onDrop: () => (pause(), onDrop()), onText }, RETRY_DELAY)
    },
    switchCamera: () => change(camera.switchCamera),
    wake: () => (camera.isOn() ? video.play().catch(() => undefined) : change(camera.reopen)),
    stop,
    close() {
      stop()
      camera.stop()
    },
  }
}
