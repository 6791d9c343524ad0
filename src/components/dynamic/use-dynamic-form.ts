import { computed, reactive, ref } from 'vue'
import { addDynamic, clearDraft, editDynamic, getDraft, releaseDraft, saveDraft } from '@/api/dynamic'
import { isRefused, unseen } from '@/common/request/failure'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import { back, prePage, usePage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { DynamicVisibility, type Dynamic, type DynamicContent, type DynamicList } from '@/types/dynamic'

/** The form for a new post, of which the server keeps one draft, or for changing a post. */
export function useDynamicForm(
  editedDynamic: Dynamic | undefined,
  /** Waits for running uploads. Returns whether all pictures are stored. */
  arePicturesStored: () => Promise<boolean>,
) {
  const { backLater } = usePage()
  const { content = '', images = [], visible = DynamicVisibility.Public } = editedDynamic ?? {}
  const form = reactive<DynamicContent>({ content, images, visible })
  const isFilled = () => form.content !== '' || form.images.length > 0

  /* ---- the question about the draft ---- */

  const openQuestion = ref<'exit' | 'save'>()
  /** Whether the user has decided about the draft. */
  let isDecided = false
  let resolveQuestion: ((isLeaving: boolean) => void) | undefined

  function ask(reason: 'exit' | 'save') {
    openQuestion.value = reason
    return new Promise<boolean>((resolve) => (resolveQuestion = resolve))
  }

  function closeQuestion(isLeaving: boolean) {
    openQuestion.value = undefined
    isDecided = isLeaving
    resolveQuestion?.(isLeaving)
  }

  function leave() {
    if (isDecided || !isFilled()) return undefined
    // The page stays while the post is being published.
    return isPublishing.value ? Promise.resolve(false) : ask('exit')
  }
  const markSaved = useUnsaved(() => form, undefined, editedDynamic ? undefined : leave)

  const draftId = ref<number>()
  const draftLoad = useLoad(async () => {
    const { id, ...draft } = (!editedDynamic && (await getDraft())) || {}
    draftId.value = id
    // A text that was typed before a reload is newer than the draft.
    if (id && !isFilled()) {
      Object.assign(form, draft)
      markSaved()
    }
    return true
  })

  async function storeDraft() {
    try {
      await saveDraft(draftId.value, form)
    } catch (error) {
      // Another window has published or deleted the draft: this text is a new post then.
      if (isRefused(error)) draftId.value = undefined
      throw error
    }
  }

  const [save, isSaving] = useAction(async () => {
    if (!(await arePicturesStored())) return closeQuestion(false)
    await storeDraft()
    toast('保存成功')
    closeQuestion(true)
  })

  const [drop, isDropping] = useAction(async () => {
    const isLeaving = openQuestion.value === 'exit'
    if (isLeaving && draftId.value) await clearDraft()
    closeQuestion(isLeaving)
  })

  async function offerDraft() {
    if (!isFilled()) return toast('请填写内容')
    if (await ask('save')) back()
  }

  /* ---- publishing ---- */

  async function send() {
    if (editedDynamic) return editDynamic(editedDynamic.id, form)
    if (!draftId.value) return addDynamic(form)
    await storeDraft()
    await releaseDraft(draftId.value)
    // The post is published even if the rest of its draft can't be deleted.
    void unseen(clearDraft())
  }

  const isPublished = ref(false)
  const [publish, isPublishing] = useAction(async () => {
    if (!(await arePicturesStored())) return
    await send()
    isPublished.value = true
    toast(draftId.value ? '已发布' : '操作成功')
    markSaved()
    closeQuestion(true)
    prePage<DynamicList>()?.addDynamic?.()
    await backLater(1000)
  })

  return {
    form,
    draftLoad,
    isAsked: computed({ get: () => openQuestion.value !== undefined, set: () => closeQuestion(false) }),
    isSaving,
    isDropping,
    isPublishing,
    isLocked: computed(() => isPublishing.value || isPublished.value),
    save,
    drop,
    offerDraft,
    publish,
  }
}
