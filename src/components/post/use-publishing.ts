/*
 * Keeps the input of a new post, checks it according to the post type, and publishes it. The page
 * owns the uploads and the goods picker and lends them through PageControls, while useSubmit runs
 * `send` and guards the input.
 */
import { reactive } from 'vue'
import { publishPost } from '@/api/post-publishing'
import { events } from '@/common/events'
import { useFormErrors } from '@/composables/use-form-errors'
import { useSubmit } from '@/composables/use-submit'
import { toast } from '@/platform/ui'
import type { PostGoods } from '@/types/post'

interface PageControls {
  /** Waits for running uploads. Returns whether all pictures are stored. */
  picturesSettled: () => Promise<boolean>
  isFilmSending: () => boolean
  openGoods: () => void
}

/** The form for a new post of the community. `type` is "want" or "video". */
export function usePublishing(type: string, { picturesSettled, isFilmSending, openGoods }: PageControls) {
  const form = reactive({
    content: '',
    images: [] as string[],
    video_id: null as string | null,
    goods: [] as readonly PostGoods[],
  })
  const { errors, refuse } = useFormErrors(() => form)

  // Stops at the first problem, so one error is reported at a time. Goods come last, because their
  // check also opens the picker over the form.
  async function isComplete(): Promise<boolean> {
    if (type === 'video') {
      if (!form.video_id) return refuse('video_id', '请上传视频')
      // A stored video keeps its video_id while a replacement is uploading, so a set id alone
      // doesn't prove that the upload is over.
      if (isFilmSending()) return refuse('video_id', '视频还没有上传完成哦~')
      if (!form.content) return refuse('content', '请编辑视频标题~')
    }
    if (type === 'want') {
      // Waits first, so the pictures are counted after the uploads have ended.
      if (!(await picturesSettled())) return false
      if (!form.images.length) return refuse('images', '至少添加一张图片')
      if (!form.content) return refuse('content', '请编辑种草详情~')
    }
    if (form.goods.length) return true
    openGoods()
    return refuse('goods', '至少选择一个商品')
  }

  async function send() {
    if (!(await isComplete())) return undefined
    // The goods are sent as bare ids, so the full objects are taken out of the post.
    const { goods, ...post } = form
    await publishPost({ ...post, type, goods_ids: goods.map(({ id }) => id) })
    events.emit('posted')
    toast('发布成功！')
    return '/pages/page/success'
  }
  // A running upload of a video would be lost, too.
  const submitting = useSubmit(() => [form, isFilmSending()] as const, send, {
    given: { done: 'find' },
    // Only the form can be restored; the second entry of the watched pair is a mere flag.
    restoreInput: ([typed]) => Object.assign(form, typed),
  })

  return { form, errors, ...submitting }
}
