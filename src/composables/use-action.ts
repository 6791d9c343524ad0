import { readonly, ref, type Ref } from 'vue'

/**
 * What a button does that creates, pays, saves or sends. It runs once at a time; the second value says
 * whether it does, for the button's `loading`. After a failure it can be tried again; `renew` shows how things stand
 * by then.
 */
export function useAction<Args extends unknown[], Answer>(
  action: (...args: Args) => Promise<Answer>,
  renew?: () => unknown,
): [run: (...args: Args) => Promise<Answer | undefined>, isRunning: Readonly<Ref<boolean>>] {
  const isRunning = ref(false)

  async function run(...args: Args) {
    if (isRunning.value) return undefined
    isRunning.value = true
    try {
      return await action(...args)
    } catch (failure) {
      // The step may have been taken all the same: in another window, or here with only its answer lost.
      void renew?.()
      throw failure
    } finally {
      isRunning.value = false
    }
  }
  return [run, readonly(isRunning)]
}
