/*
 * Downloads the Android package, compares it with the published size and checksum, and opens it.
 * start() runs fetchPackage and then install, and shows a failure of either in a dialog.
 * downloadTask identifies the current run: a newer start or a cancellation replaces it, and an
 * older run that notices this ends without opening its file or showing a message.
 */
import { onScopeDispose, ref, shallowRef } from 'vue'
import { download, openFile } from '@/platform/files'
import { PhoneFailure } from '@/platform/phone-failure'
import { loading, modal, toast } from '@/platform/ui'
import type { CommonAppConfig } from '@/types/config'

type Package = Partial<
  Pick<
    CommonAppConfig,
    'user_app_android_download_url' | 'user_app_android_download_size' | 'user_app_android_download_sha256'
  >
>

/**
 * Pads each byte to two digits: 10 becomes "0a", not "a", which would shorten the checksum and
 * make it differ.
 */
const hex = (bytes: ArrayBuffer) =>
  Array.from(new Uint8Array(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('')

/**
 * The URL constructor throws on a missing or relative address; this returns undefined instead, so
 * the caller can show its own message.
 */
function parseUrl(url = ''): URL | undefined {
  try {
    return new URL(url)
  } catch {
    return undefined
  }
}

/** Returns whether the download can't be manipulated on the way. `localhost` counts as safe, as in browsers. */
const isSafe = ({ protocol, hostname }: URL) => protocol === 'https:' || hostname === 'localhost'

/** Returns whether the file has the size and the checksum that the platform has published. */
async function isGenuine(file: Blob, { user_app_android_download_size: size, ...expected }: Package) {
  if (size && file.size !== Number(size)) return false
  const sum = expected.user_app_android_download_sha256
  // hex() writes lower-case digits, so the published checksum is converted before the comparison.
  return !sum || hex(await crypto.subtle.digest('SHA-256', await file.arrayBuffer())) === sum.toLowerCase()
}

/** Downloads the app's installation package and opens it. */
export function useAppDownload(appPackage: () => Package) {
  const isloading = ref(false)
  const loadprogress = shallowRef<{ progress: number; totalBytesWritten: number; totalBytesExpectedToWrite: number }>()
  let downloadTask: AbortController | undefined

  function cancelDownload() {
    downloadTask?.abort()
    downloadTask = undefined
    isloading.value = false
  }

  async function fetchPackage(signal: AbortSignal): Promise<Blob> {
    const url = parseUrl(appPackage().user_app_android_download_url)
    if (!url) throw new PhoneFailure('暂时没有下载地址，请前往应用商城下载')
    if (!isSafe(url)) throw new PhoneFailure('下载地址不安全，已停止下载，请前往应用商城下载')
    const { status, blob } = await download(url.href, {
      signal,
      onProgress: (progress, totalBytesWritten, totalBytesExpectedToWrite) => {
        loadprogress.value = { progress, totalBytesWritten, totalBytesExpectedToWrite }
        if (progress === 100) isloading.value = false
      },
    })
    if (status !== 200) throw new PhoneFailure('下载失败，请稍后重试')
    return blob
  }

  async function install(file: Blob) {
    // Hides the progress here too, since a download may finish without reporting exactly 100.
    isloading.value = false
    const endLoading = loading('下载完成,等待安装')
    try {
      // Has to come before openFile, so that a file that differs is never handed to the system.
      if (!(await isGenuine(file, appPackage()))) {
        throw new PhoneFailure('安装包与官方发布的不一致，为了您的安全没有安装，请重新下载')
      }
      openFile(file, 'Tovimo.apk')
      toast('保存成功，等待安装')
    } finally {
      endLoading()
    }
  }

  async function start() {
    // Aborts a running download first, so two runs can't write to the same progress.
    cancelDownload()
    loadprogress.value = undefined
    isloading.value = true
    const task = (downloadTask = new AbortController())
    try {
      const file = await fetchPackage(task.signal)
      if (downloadTask === task) await install(file)
    } catch (error) {
      // An aborted download also ends up here; the user caused it, so no dialog appears.
      if (downloadTask !== task) return
      // A PhoneFailure carries a text meant for the user; other errors get a general message.
      const isPhoneFailure = error instanceof PhoneFailure
      void modal({
        title: isPhoneFailure ? '提示' : '安装失败',
        content: isPhoneFailure ? error.message : '安装包没有打开，请重新下载',
        showCancel: false,
      })
    }
  }

  onScopeDispose(cancelDownload)
  return { isloading, loadprogress, download: start, cancelDownload }
}
