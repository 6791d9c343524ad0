import { explained } from './permissions'
import { PhoneFailure } from './phone-failure'

export interface Camera {
  readonly stream: MediaStream
  /** From the front camera to the back one, and the other way round. */
  switchCamera(): Promise<void>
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

/** Shows what the camera sees in a video element. */
export async function cameraPreview(video: HTMLVideoElement, { audio = true } = {}): Promise<Camera> {
  let facing: 'user' | 'environment' = 'user'
  let stream: MediaStream

  const show = async () => {
    stream = await openCamera(facing, audio)
    video.srcObject = stream
    video.muted = true
    await video.play()
  }
  const stop = () => stream.getTracks().forEach((track) => track.stop())

  await explained('CAMERA', show)
  return {
    get stream() {
      return stream
    },
    async switchCamera() {
      // Many phones open one camera at a time.
      stop()
      facing = facing === 'user' ? 'environment' : 'user'
      await show()
    },
    stop() {
      stop()
      video.srcObject = null
    },
  }
}
