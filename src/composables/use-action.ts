import { readonly, ref, type Ref } from 'vue'

/**
 * Wraps the action of a button that creates, pays, saves or sends, so that a double tap runs it once. `isRunning` is
 * for the button's `loading`. After a failure the button works again, and `renew` reloads what the action may have
 * changed.
 */
export function useAction<Args extends unknown[], Result>(
  action: (...args: Args) => Promise<Result>,
  renew?: () => unknown,
): [run: (...args: Args) => Promise<Result | undefined>, isRunning: Readonly<Ref<boolean>>] {
  const isRunning = ref(false)

  async function run(...args: Args) {
    if (isRunning.value) return undefined
    isRunning.value = true
    try {
      return await action(...args)
    } catch (failure) {
      // The action may have succeeded all the same: in another window, or here with only the response lost.
      void renew?.()
      throw failure
    } finally {
      isRunning.value = false
    }
  }
  return [run, readonly(isRunning)]
}
