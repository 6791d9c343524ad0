export interface AudioPlayer {
  play(): Promise<void>
  pause(): void
  /** Pauses and goes back to the start. */
  stop(): void
  seek(seconds: number): void
  /** The length in seconds; 0 until the metadata has loaded. */
  readonly duration: number
  /** Stops the sound and releases the file. */
  destroy(): void
}

interface AudioEvents {
  onReady?: (duration: number) => void
  onTime?: (currentTime: number) => void
  onEnded?: () => void
  onError?: (code: AudioErrorCode) => void
}

/** The cause: system, network, file, format, or anything else. */
export type AudioErrorCode = 10001 | 10002 | 10003 | 10004 | -1

/** The browser's codes 1 to 4 have the same order. */
const errorCode = (error: MediaError | null) => (error ? 10_000 + error.code : -1) as AudioErrorCode

export function audioPlayer(src: string, events: AudioEvents = {}): AudioPlayer {
  const audio = new Audio(src)
  const finiteSeconds = (seconds: number) => (Number.isFinite(seconds) ? seconds : 0)
  const controller = new AbortController()
  const on = (name: string, listener: () => void) =>
    audio.addEventListener(name, listener, { signal: controller.signal })
  on('loadedmetadata', () => events.onReady?.(finiteSeconds(audio.duration)))
  on('timeupdate', () => events.onTime?.(audio.currentTime))
  on('ended', () => events.onEnded?.())
  on('error', () => events.onError?.(errorCode(audio.error)))

  return {
    async play() {
      try {
        await audio.play()
      } catch (error) {
        // A pause before the sound starts rejects `play()` without being an error, and a broken file fires `error`.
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
