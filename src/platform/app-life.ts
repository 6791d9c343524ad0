import { onScopeDispose } from 'vue'

type Hook = () => void

/** Calls back when the app comes to the front and when it goes to the back. */
export function watchAppLife(onFront: Hook, onBack: Hook): () => void {
  const settle = () => (document.visibilityState === 'visible' ? onFront() : onBack())
  document.addEventListener('visibilitychange', settle)
  return () => document.removeEventListener('visibilitychange', settle)
}

export const useAppLife = (onFront: Hook, onBack: Hook) => onScopeDispose(watchAppLife(onFront, onBack))
