import { computed } from 'vue'
import { getVideoAddress } from '@/api/video'
import { oss } from '@/common/images'
import { useAction } from '@/composables/use-action'
import { trackTopPage } from '@/platform/pages'
import { toast } from '@/platform/ui'
import { playVideo } from '@/platform/videos'
import type { DriveVideo } from '@/types/video'

/** A video of the platform's drive: its length in seconds, once that is known, and how to play it full screen. */
export function useVideo(video: () => DriveVideo) {
  const duration = computed(() => video().videoinfo?.videoPreviewPlayMeta?.meta.duration)

  const [play, isAsking] = useAction(async () => {
    const { driveId, fileId, thumb_url } = video()
    if (!driveId || !fileId) return toast('视频资源丢失')
    const isStillHere = trackTopPage()
    const source = await getVideoAddress({ driveId, fileId })
    if (isStillHere()) await playVideo(source, { poster: thumb_url && oss(thumb_url, 414, 0) })
  })
  return { duration, play, isAsking }
}
