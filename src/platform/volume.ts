import { onScopeDispose } from 'vue'

/** Says after each press of a volume key whether the phone can be heard. A browser knows no more of the volume. */
export function useVolumeKeys(listener: (isAudible: boolean) => void) {
  function onKey({ key }: KeyboardEvent) {
    if (key === 'AudioVolumeUp') listener(true)
    else if (key === 'AudioVolumeMute') listener(false)
  }
  addEventListener('keydown', onKey)
  onScopeDispose(() => removeEventListener('keydown', onKey))
}
