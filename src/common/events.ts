import mitt from 'mitt'
import { onScopeDispose } from 'vue'
import type { AppEvents } from '@/types/events'

/** Events that open pages may listen to, by name. */
export const events = mitt<AppEvents>()

/** Listens for as long as the component lives. */
export function useEvent<Name extends keyof AppEvents>(name: Name, listener: (event: AppEvents[Name]) => void) {
  events.on(name, listener)
  onScopeDispose(() => events.off(name, listener))
}
