import { computed } from 'vue'
import { getVideoAddress } from '@/api/video'
import { oss } from '@/common/images'
import { useAction } from '@/composables/use-action'
import { trackTopPage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { playVideo } from '@/platform/videos'
import type { DriveVideo } from '@/types/video'

/** Returns the length of a drive video in seconds, if it is known, and a function that plays it full screen. */
export function useVideo(video: () => DriveVideo) {
  const duration = computed(() => video().videoinfo?.videoPreviewPlayMeta?.meta.duration)

  const [play, isLoading] = useAction(async () => {
    const { driveId, fileId, thumb_url } = video()
    if (!driveId || !fileId) return toast('视频资源丢失')
    const isStillHere = trackTopPage()
    const source = await getVideoAddress({ driveId, fileId })
    if (isStillHere()) await playVideo(source, { poster: thumb_url && oss(thumb_url, 414, 0) })
  })
  return { duration, play, isLoading }
}
