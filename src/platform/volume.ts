import { onScopeDispose } from 'vue'

/** Reports after each press of a volume key whether the sound is on. Browsers don't expose the volume itself. */
export function useVolumeKeys(listener: (isAudible: boolean) => void) {
  function onKey({ key }: KeyboardEvent) {
    if (key === 'AudioVolumeUp') listener(true)
    else if (key === 'AudioVolumeMute') listener(false)
  }
  addEventListener('keydown', onKey)
  onScopeDispose(() => removeEventListener('keydown', onKey))
}
