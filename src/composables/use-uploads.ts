import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { uploadFile } from '@/api/common'
import { showFailure } from '@/common/request/failure'
import { chooseImages, compressImage, cropImage } from '@/platform/pictures'
import { loading, toast } from '@/platform/ui'
import { useFormErrors } from './use-form-errors'

/** A picture of a form, from the moment it is chosen. */
export interface UploadItem {
  readonly id: number
  readonly state: 'sending' | 'stored' | 'failed'
  readonly percent: number
  /** The full address of a stored picture, and the path that the server expects back. */
  readonly url: string
  readonly path: string
  /** The image to show: the stored picture, or else the compressed copy on the phone. */
  readonly preview: string
}

interface PickedFile {
  file: File
  sending: AbortController
}

interface UploadOptions {
  /** The word for the files in messages. */
  kind?: string
  /** What the pictures show, for error messages of forms with several groups of pictures. */
  title?: string
  /** How many pictures the form takes. With 1, a new picture replaces the old one. */
  limit?: () => number
  /** Whether the user crops each picture first. */
  crop?: boolean
  /** Whether the pictures belong to a community post. */
  isCommunity?: boolean
  /** Returns the picture that stays if a new one fails. With it, the form can be sent without the new one. */
  fallback?: () => string | undefined
  /** Runs after every change of the stored pictures. */
  onChange?: (urls: string[]) => void
}

/** How many pictures can be chosen at once. */
const MAX_PER_CHOICE = 9

let lastId = 0

/** Handles the pictures of a form: chooses, compresses, uploads, retries and removes them. */
export function useUploads({
  kind = '图片',
  title = '',
  limit = () => Infinity,
  crop,
  isCommunity,
  fallback,
  onChange,
}: UploadOptions = {}) {
  const items = shallowRef<readonly UploadItem[]>([])
  const urls = computed(() => items.value.filter(isStored).map(({ url }) => url))
  const isSending = computed(() => items.value.some(({ state }) => state === 'sending'))
  const isFull = computed(() => items.value.length >= limit())
  const { errors, refuse } = useFormErrors(() => ({ pictures: items.value }))
  const pickedFiles = new Map<number, PickedFile>()
  let isClosed = false

  const update = (id: number, changes: Partial<UploadItem>) => {
    items.value = items.value.map((item) => (item.id === id ? { ...item, ...changes } : item))
  }

  function release(item: UploadItem) {
    pickedFiles.get(item.id)?.sending.abort()
    if (pickedFiles.delete(item.id)) URL.revokeObjectURL(item.preview)
  }

  async function choose(source?: 'both' | 'album' | 'camera') {
    const freePlaces = limit() === 1 ? 1 : limit() - items.value.length
    if (freePlaces <= 0) return
    const pictures = await chooseImages({ count: Math.min(freePlaces, MAX_PER_CHOICE), source })
    if (!crop) return send(pictures)
    for (const picture of pictures) {
      const part = await cropImage(picture)
      if (part) send([part])
    }
  }

  /** Uploads files in parallel. Files beyond the form's limit are left out. */
  function send(files: File[]) {
    if (limit() === 1 && files.length) items.value.forEach(remove)
    const acceptedFiles = files.slice(0, Math.max(0, limit() - items.value.length))
    if (acceptedFiles.length < files.length) toast(`最多选择${inWords(limit())}张图片`)
    for (const file of acceptedFiles) {
      const item: UploadItem = {
        id: ++lastId,
        state: 'sending',
        percent: 0,
        url: '',
        path: '',
        preview: '',
      }
      items.value = [...items.value, item]
      void prepare(item.id, file)
    }
  }

  async function prepare(id: number, file: File) {
    // A picture that the phone can't read is sent unchanged: the server decides whether it accepts it.
    const smaller = await compressImage(file).catch(() => file)
    if (!items.value.some((item) => item.id === id)) return
    // The preview shows the smaller copy: several photos straight from the camera would fill the phone's memory.
    update(id, { preview: URL.createObjectURL(smaller) })
    await upload(id, smaller)
  }

  async function upload(id: number, file: File) {
    const sending = new AbortController()
    pickedFiles.set(id, { file, sending })
    try {
      const { fullurl, url } = await uploadFile(file, {
        isCommunity,
        signal: sending.signal,
        onProgress: (percent) => update(id, { percent }),
      })
      if (!sending.signal.aborted) store(id, fullurl, url)
    } catch (error) {
      if (sending.signal.aborted) return
      console.warn(error)
      update(id, { state: 'failed' })
      void showFailure(error)
    }
  }

  /** Pictures keep the order in which they were chosen, whichever upload ends first: the first one may be the cover. */
  function store(id: number, url: string, path: string) {
    const item = items.value.find((other) => other.id === id)
    if (!item) return
    release(item)
    update(id, { ...storedItem(url, id), path })
    onChange?.(urls.value)
  }

  function retry({ id }: UploadItem) {
    const file = pickedFiles.get(id)?.file
    if (!file) return
    update(id, { state: 'sending', percent: 0 })
    void upload(id, file)
  }

  function remove(item: UploadItem) {
    release(item)
    items.value = items.value.filter(({ id }) => id !== item.id)
    if (isStored(item)) onChange?.(urls.value)
  }

  /** Replaces the stored pictures, for example when a draft is opened. */
  function replace(stored: readonly string[]) {
    if (stored.join() === urls.value.join()) return
    items.value = [...stored.map((url) => storedItem(url)), ...items.value.filter((item) => !isStored(item))]
    onChange?.(urls.value)
  }

  /**
   * Waits for uploads under way, before a form is sent. Returns whether all pictures are stored or can be left out.
   * Otherwise `errors.pictures` names the failed ones.
   */
  async function settled(): Promise<boolean> {
    if (isSending.value) {
      const endLoading = loading(`${kind}上传中...`)
      await new Promise<void>((resolve) => watch(isSending, () => resolve(), { once: true }))
      endLoading()
    }
    if (fallback?.()) return !isClosed
    const failed = items.value.flatMap(({ state }, at) => (state === 'failed' ? [at + 1] : []))
    const text = limit() === 1 ? `${kind}上传失败，请重试` : `第${failed.join('、')}张图片上传失败，请重试或删除`
    if (failed.length) refuse('pictures', title + text)
    return !failed.length && !isClosed
  }

  onScopeDispose(() => {
    isClosed = true
    items.value.forEach(release)
    items.value = []
  })

  return { items, urls, isFull, errors, choose, send, retry, remove, replace, settled }
}

const inWords = (count: number) => '零一二三四五六七八九'[count] ?? count

const isStored = ({ state }: UploadItem) => state === 'stored'

const storedItem = (url: string, id = ++lastId): UploadItem => ({
  id,
  state: 'stored',
  percent: 100,
  url,
  path: url,
  preview: url,
})
