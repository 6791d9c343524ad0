/*
 * Sets the profile background, either to a theme passed to `change` or to a picture from the album
 * that is compressed and uploaded first. Both ways end in editTheme, whose answer goes to
 * `changed`.
 */
import { uploadFile } from '@/api/common'
import { editTheme } from '@/api/post-publishing'
import { cdnPath } from '@/common/images'
import { useAction } from '@/composables/use-action'
import { open } from '@/platform/pages'
import { chooseImages, compressImage } from '@/platform/pictures'
import { loading } from '@/platform/ui'
import type { FindUser } from '@/types/post'

type Theme = Partial<Pick<FindUser, 'image' | 'color'>>

/** Changes the background of the user's own profile to a theme of the platform or to a picture. */
export function useTheme(changed: (theme: Theme) => void) {
  const change = async (theme: Parameters<typeof editTheme>[0]) => changed(await editTheme(theme))

  const [upload] = useAction(async () => {
    const [picture] = await chooseImages({ count: 1 })
    // No picture was chosen, so nothing is sent and no loading message appears.
    if (!picture) return
    const endLoading = loading('主题上传中...')
    // The loading message ends whether or not this succeeds. If it fails, the error skips the
    // change and the background stays.
    const smallPicture = await compressImage(picture)
      .then((file) => uploadFile(file, { isCommunity: true }))
      .finally(endLoading)
    await change({ url: cdnPath(smallPicture.fullurl), type: 'upload' })
  })

  return {
    change,
    entries: [
      { text: '从主题库选择背景', icon: 'photo-o', act: () => open('/pages/user/theme') },
      { text: '从相册上传图片', icon: 'photograph', act: upload },
    ],
  }
}
