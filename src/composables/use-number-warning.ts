import { ref, watch } from 'vue'
import { isOwnNumber } from '@/api/account'
import { useDelay } from '@/composables/use-delay'

const FULL_LENGTH = 11

/** Warns for some seconds if a typed phone number isn't the login number. The typed number may still be right. */
export function useNumberWarning(mobile: () => string) {
  const warning = ref('')
  const later = useDelay()

  async function check(typedNumber: string) {
    warning.value = ''
    if (typedNumber.length !== FULL_LENGTH) return
    // No warning if the request fails.
    const isOwn = await isOwnNumber(typedNumber).catch(() => true)
    if (isOwn || mobile() !== typedNumber) return
    warning.value = '与登录手机号不一致，请检查是否填写正确！'
    later(() => (warning.value = ''), 3000)
  }
  watch(mobile, check)

  return warning
}
