import { cancelled, PhoneFailure } from './phone-failure'

interface FileChoice {
  /** File types, as in the `accept` attribute of a file input. */
  accept?: string
  count?: number
  /** Opens the camera instead of the file picker, if the phone has one. */
  camera?: 'user' | 'environment'
}

/** Lets the user choose files. Returns an empty list if the user cancels. */
export const chooseFile = ({ accept = '', count = 1, camera }: FileChoice = {}): Promise<File[]> =>
  new Promise((resolve) => {
    const field = document.createElement('input')
    field.type = 'file'
    field.accept = accept
    field.multiple = count > 1
    if (camera) field.setAttribute('capture', camera)
    field.hidden = true
    const finish = () => {
      field.remove()
      resolve([...(field.files ?? [])].slice(0, count))
    }
    field.addEventListener('change', finish)
    field.addEventListener('cancel', finish)
    // Some browsers lose an input that isn't in the document while their file picker is open.
    document.body.append(field)
    field.click()
  })

interface DownloadOptions {
  onProgress?: (percent: number, loaded: number, total: number) => void
  signal?: AbortSignal
}

/** Downloads a file. The percentage stays 0 if the server doesn't send the size. */
export async function download(
  url: string,
  { onProgress, signal }: DownloadOptions = {},
): Promise<{ status: number; blob: Blob }> {
  try {
    const response = await fetch(url, { signal })
    if (!response.body) return { status: response.status, blob: await response.blob() }
    const total = Number(response.headers.get('content-length') ?? 0)
    const parts: Uint8Array<ArrayBuffer>[] = []
    let loaded = 0
    const reader = response.body.getReader()
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      parts.push(part.value)
      loaded += part.value.length
      onProgress?.(total ? Math.min(100, Math.round((loaded / total) * 100)) : 0, loaded, total)
    }
    return { status: response.status, blob: new Blob(parts, { type: response.headers.get('content-type') ?? '' }) }
  } catch {
    throw signal?.aborted ? cancelled('下载已取消') : new PhoneFailure('下载失败，请检查网络')
  }
}

/** Passes a file to the system, which saves it or opens it in the matching app. */
export function openFile(file: Blob, name: string) {
  const url = URL.createObjectURL(file)
  const link = document.createElement('a')
  link.href = url
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(url), 60_000)
}
