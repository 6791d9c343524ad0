/*
 * Holds a pet record as a form, fills it when an existing pet is edited, and saves it together
 * with an uploaded avatar. The picture takes its own path: a finished upload writes its path into
 * the form, and saving waits until uploads have settled. Unsaved input is tracked from the form
 * and the number of uploads, so the tracker is told whenever the two match the stored record.
 */
import { reactive } from 'vue'
import { getPet, getPetFields, savePet } from '@/api/pet'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import { useUploads } from '@/composables/use-uploads'
import { PET_SOURCE, petRules } from '@/models/pet'
import { prePage, usePage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import type { PetList, PetRecord } from '@/types/pet'

/** The form to add a pet or to change one. */
export function usePetForm() {
  const { query, setTitle, backLater } = usePage<{ type: 'update'; id: string }>()
  const isUpdate = query.type === 'update'
  if (isUpdate) setTitle('修改宠物信息')

  /** Also holds values without a field, since the server expects the complete record. */
  const form = reactive<Partial<PetRecord>>({})
  const uploads = useUploads({
    limit: () => 1,
    crop: true,
    fallback: () => form.avatar,
    // The old picture stays until another one is stored.
    onChange: () => (form.avatar = uploads.items.value[0]?.path ?? form.avatar),
  })
  // `??` binds more loosely than `!==`, so the rules see the upload if there is one, otherwise a
  // boolean that tells whether the form has an avatar. This way a picture that is still uploading
  // already counts.
  const { errors, passes } = useFormErrors((): Record<string, unknown> => ({
    ...form,
    avatar: uploads.items.value[0] ?? form.avatar !== undefined,
  }))
  const markSaved = useUnsaved(
    () => [form, uploads.items.value.length] as const,
    ([typed]) => Object.assign(form, typed),
  )

  const fields = useLoad(async () => {
    const [fields, pet] = await Promise.all([getPetFields(), isUpdate ? getPet(query.id ?? '') : undefined])
    if (pet) {
      Object.assign(form, pet)
      // Filling in the loaded record changes the form like typing does, so it has to be marked as
      // saved afterwards.
      markSaved()
    }
    return fields
  })

  const [send, isSending] = useAction(savePet)
  const [save, isSaving] = useAction(async () => {
    // Taken before the first await, so it is the page below this one at the moment of saving.
    const opener = prePage<PetList>()
    if (!passes(petRules) || !(await uploads.settled())) return
    await send(form)
    markSaved()
    // An upload without a path leaves form.avatar as it was, so the rest of the record is saved
    // and only the message differs.
    const isAvatarLost = uploads.items.value[0]?.state === 'failed'
    toast(isAvatarLost ? '已保存，新头像没有上传成功' : '操作成功')
    void opener?.getlist?.(PET_SOURCE, 'list')
    await backLater(0)
  })

  return { form, uploads, errors, fields, save, isSaving, isSending }
}
