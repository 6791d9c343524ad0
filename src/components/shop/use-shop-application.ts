import { computed, reactive, ref, watch } from 'vue'
import { getShopApplication, noApplication, sendShopApplication } from '@/api/shop'
import { useAction } from '@/composables/use-action'
import { useFormErrors } from '@/composables/use-form-errors'
import { useLoad } from '@/composables/use-load'
import { useUnsaved } from '@/composables/use-unsaved'
import { shopKinds } from '@/models/shop-application'
import { toast } from '@/platform/ui'
import { ShopReview } from '@/types/shop'

/** The application for a shop: a new one, or the one that has been sent before. */
export function useShopApplication() {
  const form = reactive({ ...noApplication })
  const { errors, passes } = useFormErrors(() => form)
  const markSaved = useUnsaved(
    // What the staff decide meanwhile takes nothing away that was typed.
    () => {
      const { verify: _, ...typed } = form
      return typed
    },
    (typed) => Object.assign(form, typed),
  )
  const labels = computed(() => shopKinds[form.state])
  /** The application has been sent as it stands. */
  const isSent = ref(false)
  watch(form, () => (isSent.value = false), { flush: 'sync' })

  const applicationLoad = useLoad(async () => {
    const known = await getShopApplication()
    if (!known.id) return
    Object.assign(form, known)
    markSaved()
  })

  /** `arePicturesStored` waits for pictures that are still under way. */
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
    const isFirst = form.verify === ShopReview.None
    Object.assign(form, await sendShopApplication(form), {
      verify: isFirst ? ShopReview.InReview : ShopReview.Changed,
    })
    markSaved()
    isSent.value = true
    toast(isFirst ? '提交成功，平台将于7个工作日内与您联系' : '修改成功！')
  })

  return { form, errors, labels, applicationLoad, submit, isSending, isSent }
}
