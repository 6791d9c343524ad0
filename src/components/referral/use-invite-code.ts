/*
 * Loads an invitation code and, once the user agrees, draws it into a poster for the album.
 */
import { getInviteCode } from '@/api/referral'
import { drawPoster } from '@/components/share/draw-poster'
import { useAction } from '@/composables/use-action'
import { useLoad } from '@/composables/use-load'
import { invitePoster } from '@/models/poster'
import { saveToAlbum } from '@/platform/pictures'
import { modal, toast } from '@/platform/ui'

/** Loads the invitation code of the user, and saves it as a poster. */
export function useInviteCode() {
  const code = useLoad(getInviteCode)

  const [save, isSaving] = useAction(async () => {
    // Until the code has loaded, a tap does nothing, not even ask.
    if (!code.data || !(await modal({ content: '是否保存图片' }))) return
    // If drawing fails, the error skips both the album and the success message.
    saveToAlbum(await drawPoster(invitePoster(code.data.url)))
    toast('下载完成')
  })
  return { code, save, isSaving }
}
