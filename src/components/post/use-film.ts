import { onScopeDispose, ref, shallowRef } from 'vue'
import { sendFilm } from '@/api/post-publishing'
import { failureMessage, needsLogin, showFailure } from '@/common/request/failure'
import { chooseVideo } from '@/platform/videos'

interface Sending {
  file: File
  /** Bytes. */
  sent: number
  total: number
  /** Why it hasn't arrived. */
  error: string
}

/** The film of a post, from the phone to the video storage. The former one stays until a new one has arrived. */
export function useFilm(onStored: (videoId: string) => void) {
  /** Address of the stored film, which the phone still has. */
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
