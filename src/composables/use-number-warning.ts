import { ref, watch } from 'vue'
import { isLoginNumber } from '@/api/account'
import { useDelay } from '@/composables/use-delay'

const FULL_LENGTH = 11

/** Warns for a while when a typed number isn't the one that the user logs in with. It may well be right. */
export function useNumberWarning(mobile: () => string) {
  const warning = ref('')
  const later = useDelay()

  async function check(typedNumber: string) {
    warning.value = ''
    if (typedNumber.length !== FULL_LENGTH) return
    // Without an answer there is no warning.
    const isOwn = await isLoginNumber(typedNumber).catch(() => true)
    if (isOwn || mobile() !== typedNumber) return
    warning.value = '与登录手机号不一致，请检查是否填写正确！'
    later(() => (warning.value = ''), 3000)
  }
  watch(mobile, check)

  return warning
}
