import mitt from 'mitt'
import { onScopeDispose } from 'vue'
import type { AppEvents } from '@/types/events'

/** The event bus between pages. */
export const events = mitt<AppEvents>()

/** Listens until the component is unmounted. */
export function useEvent<Name extends keyof AppEvents>(name: Name, listener: (event: AppEvents[Name]) => void) {
  events.on(name, listener)
  onScopeDispose(() => events.off(name, listener))
}
