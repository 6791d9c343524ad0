export interface AudioPlayer {
  play(): Promise<void>
  pause(): void
  /** Pauses and goes back to the start. */
  stop(): void
  seek(seconds: number): void
  /** The length in seconds; 0 until the file's head has arrived. */
  readonly duration: number
  /** Ends the sound for good, when its page closes. */
  destroy(): void
}

interface AudioEvents {
  onReady?: (duration: number) => void
  onTime?: (currentTime: number) => void
  onEnded?: () => void
  onError?: (code: AudioErrorCode) => void
}

/** What has failed: system, network, file, format, anything else. */
export type AudioErrorCode = 10001 | 10002 | 10003 | 10004 | -1

/** The browser numbers the first four in the same order, from 1. */
const errorCode = (error: MediaError | null) => (error ? 10_000 + error.code : -1) as AudioErrorCode

export function audioPlayer(src: string, events: AudioEvents = {}): AudioPlayer {
  const audio = new Audio(src)
  const finiteSeconds = (seconds: number) => (Number.isFinite(seconds) ? seconds : 0)
  const controller = new AbortController()
  const on = (name: string, heard: () => void) => audio.addEventListener(name, heard, { signal: controller.signal })
  on('loadedmetadata', () => events.onReady?.(finiteSeconds(audio.duration)))
  on('timeupdate', () => events.onTime?.(audio.currentTime))
  on('ended', () => events.onEnded?.())
  on('error', () => events.onError?.(errorCode(audio.error)))

  return {
    async play() {
      try {
        await audio.play()
      } catch (error) {
        // A pause before the sound has started is no failure, and a broken file has an event of its own.
        if ((error as Error).name === 'NotAllowedError') events.onError?.(10001)
      }
    },
    pause: () => audio.pause(),
    stop() {
      audio.pause()
      audio.currentTime = 0
    },
    seek(seconds) {
      audio.currentTime = seconds
    },
    get duration() {
      return finiteSeconds(audio.duration)
    },
    destroy() {
      controller.abort()
      audio.pause()
      audio.removeAttribute('src')
      audio.load()
    },
  }
}
