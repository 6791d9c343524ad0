import { nextTick, ref } from 'vue'

/** The agreement box: 0 not ticked, 2 ticked, 1 while its line asks for the tick. */
export type AgreementTick = 0 | 1 | 2

/** For pages that send nothing before the user has agreed. `<agreement-line v-model="tick">` shows the box. */
export function useAgreement() {
  const tick = ref<AgreementTick>(0)

  /** Whether the box is ticked; reminds the user when it isn't. */
  function isAgreed(): boolean {
    if (tick.value === 2) return true
    // The line shakes each time that it is asked.
    tick.value = 0
    void nextTick(() => (tick.value = 1))
    return false
  }

  return { tick, isAgreed }
}
