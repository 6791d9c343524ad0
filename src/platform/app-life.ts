import { onScopeDispose } from 'vue'

type Hook = () => void

/**
 * Calls `onFront` when the app comes to the foreground and `onBack` when it goes to the background. Returns a function
 * that stops this.
 */
export function watchAppLife(onFront: Hook, onBack: Hook): () => void {
  const settle = () => (document.visibilityState === 'visible' ? onFront() : onBack())
  document.addEventListener('visibilitychange', settle)
  return () => document.removeEventListener('visibilitychange', settle)
}

export const useAppLife = (onFront: Hook, onBack: Hook) => onScopeDispose(watchAppLife(onFront, onBack))
