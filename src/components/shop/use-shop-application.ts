/*
 * Keeps the form of a shop application, fills it with the application that the server has stored,
 * and sends it. Loading and sending both write the server's answer into the same reactive form and
 * then mark it as saved, so that only later typing counts as unsaved. The review state in `verify`
 * tells a first application from a change.
 */
import { computed, reactive, ref, watch } from 'vue'
import { emptyApplication, getShopApplication, sendShopApplication } from '@/api/shop'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import { shopKinds } from '@/models/shop-application'
import { toast } from '@/platform/ui'
import { ShopReview } from '@/types/shop'

/** The form for the user's application to open a shop, new or sent before. */
export function useShopApplication() {
  // A copy, so that typing doesn't change the shared empty application.
  const form = reactive({ ...emptyApplication })
  const { errors, passes } = useFormErrors(() => form)
  const markSaved = useUnsaved(
    // Leaves out `verify`, since a decision of the staff must not discard typed input.
    () => {
      const { verify: _, ...typed } = form
      return typed
    },
    (typed) => Object.assign(form, typed),
  )
  // The names of the fields depend on the chosen kind of shop, and the error messages in `submit`
  // use them too.
  const labels = computed(() => shopKinds[form.state])
  /** Whether the application has been sent without changes since. */
  const isSent = ref(false)
  // Must run synchronously. `submit` writes the response into the form and then sets `isSent`, and
  // a deferred watcher would set it back to false.
  watch(form, () => (isSent.value = false), { flush: 'sync' })

  const applicationLoad = useLoad(async () => {
    const savedApplication = await getShopApplication()
    // Without an id there is no earlier application, and the form stays as it is.
    if (!savedApplication.id) return
    Object.assign(form, savedApplication)
    markSaved()
  })

  /** `arePicturesStored` waits for running uploads. */
  const [submit, isSending] = useAction(async (arePicturesStored: () => Promise<boolean>) => {
    if (!(await arePicturesStored())) return
    const { name, number, image } = labels.value
    const isComplete = passes([
      { name: 'name', type: 'required', errmsg: `请输入${name}` },
      { name: 'number', type: 'required', errmsg: `请输入${number}` },
      { name: 'image', type: 'required', errmsg: `请上传${image}` },
      { name: 'wechat', type: 'required', errmsg: '请输入微信号' },
      { name: 'mobile', type: 'phone', required: true, errmsg: '请输入正确的手机号' },
    ])
    if (!isComplete) return
    // Read before the assignment below overwrites `verify`.
    const isFirst = form.verify === ShopReview.None
    // The last argument wins, so `verify` comes from here even if the response contains it.
    Object.assign(form, await sendShopApplication(form), {
      verify: isFirst ? ShopReview.InReview : ShopReview.Changed,
    })
    markSaved()
    isSent.value = true
    toast(isFirst ? '提交成功，平台将于7个工作日内与您联系' : '修改成功！')
  })

  return { form, errors, labels, applicationLoad, submit, isSending, isSent }
}
