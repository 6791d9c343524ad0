import { onScopeDispose } from 'vue'

type Hook = () => void

/**
 * Calls `onFront` when the app comes to the foreground and `onBack` when it goes to the background. Returns a function
 * that stops this.
 */
export function watchAppLife(onFront: Hook, onBack: Hook): () => void {
  const notify = () => (document.visibilityState === 'visible' ? onFront() : onBack())
  document.addEventListener('visibilitychange', notify)
  return () => document.removeEventListener('visibilitychange', notify)
}

export const useAppLife = (onFront: Hook, onBack: Hook) => onScopeDispose(watchAppLife(onFront, onBack))
