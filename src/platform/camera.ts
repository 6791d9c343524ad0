import { withExplanation } from './permissions'
import { PhoneFailure } from './phone-failure'

interface Camera {
  readonly stream: MediaStream
  /** Switches between the front and the back camera. */
  switchCamera(): Promise<void>
  /** Returns whether the camera is still running. Phones stop it while the app is in the background. */
  isOn(): boolean
  reopen(): Promise<void>
  stop(): void
}

async function openCamera(facingMode: 'user' | 'environment', audio: boolean): Promise<MediaStream> {
  try {
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode }, audio })
  } catch (error) {
    const isDenied = (error as Error).name === 'NotAllowedError'
    throw new PhoneFailure(isDenied ? '相机权限未开启' : '没有可用的相机')
  }
}

/** Shows the camera's picture in a video element. */
export async function cameraPreview(video: HTMLVideoElement, { audio = true } = {}): Promise<Camera> {
  let facing: 'user' | 'environment' = 'user'
  let stream: MediaStream
  let isStopped = false

  const stop = () => stream.getTracks().forEach((track) => track.stop())
  const show = async () => {
    stream = await openCamera(facing, audio)
    if (isStopped) return stop()
    video.srcObject = stream
    video.muted = true
    await video.play().catch((error) => {
      // The page was closed before the first frame arrived.
      stop()
      throw error
    })
  }

  await withExplanation('CAMERA', show)
  return {
    get stream() {
      return stream
    },
    async switchCamera() {
      // Many phones can't open two cameras at once.
      stop()
      const lastFacing = facing
      facing = lastFacing === 'user' ? 'environment' : 'user'
      try {
        await show()
      } catch (error) {
        facing = lastFacing
        await show()
        throw error
      }
    },
    isOn: () => stream.getTracks().every(({ readyState }) => readyState === 'live'),
    reopen() {
      stop()
      return show()
    },
    stop() {
      isStopped = true
      stop()
      video.srcObject = null
    },
  }
}
