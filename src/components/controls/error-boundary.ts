import { defineComponent, onErrorCaptured, type Component } from 'vue'

/** If the slot fails to render, for example because a record is incomplete, the rest of the page stays. */
export const ErrorBoundary = defineComponent(
  (_, { slots }) =>
    () =>
      slots.default?.(),
) as Component

/** Runs the callback when an `ErrorBoundary` of the calling component fails to render. */
export function onBoundaryError(failed?: (error: unknown) => void) {
  onErrorCaptured((error, instance) => {
    if (instance?.$.type !== ErrorBoundary) return
    console.error(error)
    failed?.(error)
    return false
  })
}
