import { readonly, ref, type Ref } from 'vue'

/**
 * What a button does that creates, pays, saves or sends. It runs once at a time; the second value says
 * whether it does, for the button's `loading`. After a failure it can be tried again.
 */
export function useAction<Args extends unknown[], Answer>(
  action: (...args: Args) => Promise<Answer>,
): [run: (...args: Args) => Promise<Answer | undefined>, isRunning: Readonly<Ref<boolean>>] {
  const isRunning = ref(false)

  async function run(...args: Args) {
    if (isRunning.value) return undefined
    isRunning.value = true
    try {
      return await action(...args)
    } finally {
      isRunning.value = false
    }
  }
  return [run, readonly(isRunning)]
}
