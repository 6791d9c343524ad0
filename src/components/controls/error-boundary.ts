import { defineComponent, onErrorCaptured, type Component } from 'vue'

/** Draws its slot by itself: a record that isn't whole leaves the rest of the page as it is. */
export const ErrorBoundary = defineComponent(
  (_, { slots }) =>
    () =>
      slots.default?.(),
) as Component

/** Hears of the parts of the calling component that couldn't be drawn. */
export function onBoundaryError(failed?: (error: unknown) => void) {
  onErrorCaptured((error, instance) => {
    if (instance?.$.type !== ErrorBoundary) return
    console.error(error)
    failed?.(error)
    return false
  })
}
