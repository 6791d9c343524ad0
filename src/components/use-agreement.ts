import { onScopeDispose, ref } from 'vue'
import { toast } from '@/platform/ui'

/** The agreement box: 0 not ticked, 2 ticked, 1 while its line shakes to be noticed. */
export type AgreementTick = 0 | 1 | 2

/** For pages that send nothing before the user has agreed. `<agreement-line v-model="tick">` shows the box. */
export function useAgreement() {
  const tick = ref<AgreementTick>(0)
  let shaking: ReturnType<typeof setTimeout> | undefined

  /** Whether the box is ticked; reminds the user when it isn't. */
  function isAgreed(): boolean {
    if (tick.value === 2) return true
    clearTimeout(shaking)
    tick.value = 1
    shaking = setTimeout(() => {
      if (tick.value === 1) tick.value = 0
      void toast('请先同意用户协议和隐私保护声明')
    }, 300)
    return false
  }
  onScopeDispose(() => clearTimeout(shaking))

  return { tick, isAgreed }
}
