import { computed, onScopeDispose, ref } from 'vue'
import { back, useBackCloses } from '@/platform/pages'
import { modal } from '@/platform/ui'

/** For the page of a form: asks before the user goes back, reloads or closes it and loses what the form holds. */
export function useUnsaved(isEdited: () => boolean) {
  const isAsking = ref(false)

  async function ask() {
    isAsking.value = true
    const leaves = await modal({
      title: '提示',
      content: '填写的内容还没有保存，确定离开吗？',
      cancelText: '继续编辑',
      confirmText: '离开',
    })
    if (leaves) back()
    else isAsking.value = false
  }
  useBackCloses(
    computed(() => isEdited() && !isAsking.value),
    ask,
  )

  // Here the browser asks, in its own words.
  const hold = (event: BeforeUnloadEvent) => {
    if (isEdited()) event.preventDefault()
  }
  addEventListener('beforeunload', hold)
  onScopeDispose(() => removeEventListener('beforeunload', hold))
}
