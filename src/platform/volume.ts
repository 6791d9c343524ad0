import { onScopeDispose } from 'vue'

/** Says whether the phone can be heard, each time that its volume keys tell. A browser knows no more of the volume. */
export function useVolumeKeys(listener: (isAudible: boolean) => void) {
  function onKey({ key }: KeyboardEvent) {
    if (key === 'AudioVolumeUp') listener(true)
    else if (key === 'AudioVolumeMute') listener(false)
  }
  addEventListener('keydown', onKey)
  onScopeDispose(() => removeEventListener('keydown', onKey))
}
