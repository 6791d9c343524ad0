import { cameraPreview } from './camera'
import { PhoneFailure } from './phone-failure'
import { openSocket, type Socket } from './socket'

interface PusherHandlers {
  /** The connection broke. It is opened again until the broadcast stops. */
  onDrop: () => void
  /** The server has ended the stream. */
  onOver: () => void
}

interface LivePusher {
  start(url: string): void
  switchCamera(): Promise<void>
  /** Restarts the camera's picture after the page was hidden. */
  wake(): Promise<void>
  stop(): void
  /** Stops the broadcast and turns the camera off. */
  close(): void
}

const RETRY_DELAY = 1500
const CHUNK_MS = 250

interface RecorderOptions extends MediaRecorderOptions {
  /** The number of frames between two key frames. With 0, viewers can join at any frame. */
  videoKeyFrameIntervalCount: number
}
/** In order of preference: every browser plays the first type, and Safari plays and records little else. */
const mediaTypes = [
  'video/mp4;codecs=avc1.42E01E,mp4a.40.2',
  'video/mp4;codecs=avc1.42E01E,opus',
  'video/webm;codecs=vp8,opus',
]
const recordingOptions: RecorderOptions = {
  videoBitsPerSecond: 900_000,
  videoKeyFrameIntervalCount: 0,
}

/** Shows the camera's picture, and broadcasts it with sound. */
export async function livePusher(video: HTMLVideoElement, { onDrop, onOver }: PusherHandlers): Promise<LivePusher> {
  const mimeType = mediaTypes.find((type) => window.MediaRecorder?.isTypeSupported(type))
  if (!mimeType) throw new PhoneFailure('当前浏览器不能直播，请更新系统或换一台手机开播')
  const camera = await cameraPreview(video)
  let socket: Socket | undefined
  let recorder: MediaRecorder | undefined

  function pause() {
    if (recorder) recorder.ondataavailable = null
    if (recorder?.state === 'recording') recorder.stop()
    recorder = undefined
  }
  function record() {
    pause()
    // Sending the type tells the server that a new recording begins.
    socket?.send(mimeType!)
    recorder = new MediaRecorder(camera.stream, { ...recordingOptions, mimeType })
    recorder.ondataavailable = ({ data }) => socket?.send(data)
    recorder.start(CHUNK_MS)
  }
  function stop() {
    pause()
    socket?.close()
    socket = undefined
  }

  /** Changes the camera, and starts a new recording if the broadcast is running. */
  async function changeCamera(camera: () => Promise<void>) {
    const isRecording = Boolean(recorder)
    pause()
    try {
      await camera()
    } finally {
      if (isRecording && socket) record()
    }
  }

  return {
    start(url) {
      stop()
      const onText = () => {
        stop()
        onOver()
      }
      socket = openSocket(url, { onOpen: record, onDrop: () => (pause(), onDrop()), onText }, RETRY_DELAY)
    },
    switchCamera: () => changeCamera(camera.switchCamera),
    wake: () => (camera.isOn() ? video.play().catch(() => undefined) : changeCamera(camera.reopen)),
    stop,
    close() {
      stop()
      camera.stop()
    },
  }
}
