import { ref } from 'vue'
import { toast } from '@/platform/ui'

/** The agreement box: 0 not ticked, 2 ticked, 1 while its line shakes. */
export type AgreementTick = 0 | 1 | 2

/** For pages that send nothing before the user has agreed. `<agreement-line v-model="tick">` shows the box. */
export function useAgreement() {
  const tick = ref<AgreementTick>(0)

  /** Returns whether the box is ticked, and reminds the user if it isn't. */
  function isAgreed(): boolean {
    if (tick.value === 2) return true
    tick.value = 1
    setTimeout(() => {
      if (tick.value === 1) tick.value = 0
      toast('请先同意用户协议和隐私保护声明')
    }, 300)
    return false
  }

  return { tick, isAgreed }
}
