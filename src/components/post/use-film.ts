import { onScopeDispose, ref, shallowRef } from 'vue'
import { sendFilm } from '@/api/post-publishing'
import { failureMessage, needsLogin, showFailure } from '@/common/request/failure'
import { chooseVideo } from '@/platform/videos'

interface Sending {
  file: File
  /** In bytes. */
  sent: number
  total: number
  /** Why the upload failed; empty while it is running. */
  error: string
}

/** Uploads the video of a post. The previous video stays until the new one is stored. */
export function useFilm(onStored: (videoId: string) => void) {
  /** Object URL of the stored video, for a preview from the phone's own file. */
  const preview = ref('')
  const sending = shallowRef<Sending>()
  let request: AbortController | undefined

  async function send(file: File) {
    request?.abort()
    const { signal } = (request = new AbortController())
    const progress = (changes: Partial<Sending>) => {
      if (!signal.aborted) sending.value = { ...sending.value!, ...changes }
    }
    sending.value = { file, sent: 0, total: file.size, error: '' }
    try {
      const videoId = await sendFilm(file, { signal, onProgress: (_, sent, total) => progress({ sent, total }) })
      if (signal.aborted) return
      URL.revokeObjectURL(preview.value)
      preview.value = URL.createObjectURL(file)
      sending.value = undefined
      onStored(videoId)
    } catch (error) {
      if (signal.aborted) return
      console.warn(error)
      progress({ error: failureMessage(error) })
      if (needsLogin(error)) void showFailure(error)
    }
  }

  async function choose() {
    const file = await chooseVideo()
    if (file) await send(file)
  }
  const retry = () => sending.value && send(sending.value.file)
  function giveUp() {
    request?.abort()
    sending.value = undefined
  }
  onScopeDispose(() => {
    giveUp()
    URL.revokeObjectURL(preview.value)
  })

  return { preview, sending, choose, retry, giveUp }
}
