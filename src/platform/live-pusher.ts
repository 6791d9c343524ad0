import { cameraPreview } from './camera'
import { PhoneFailure } from './phone-failure'
import { openSocket, type Socket } from './socket'

interface PusherHandlers {
  /** The connection to the viewers broke. It is opened again until the broadcast stops. */
  onDrop: () => void
  /** The server has ended this stream. */
  onOver: () => void
}

interface LivePusher {
  start(url: string): void
  switchCamera(): Promise<void>
  /** Shows the picture again after the page was out of sight. */
  wake(): Promise<void>
  stop(): void
  /** Stops, and turns the camera off as well. */
  close(): void
}

const RETRY_DELAY = 1500
const CHUNK = 250

interface RecorderOptions extends MediaRecorderOptions {
  /** How many pictures come between two that need no other. With 0 a viewer can begin at any picture. */
  videoKeyFrameIntervalCount: number
}
/** Every browser plays the first type, and Safari plays and records little else. */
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
    // The type tells the server that a new film begins.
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

  /** Changes the camera, and begins a new film if one is being sent. */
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
