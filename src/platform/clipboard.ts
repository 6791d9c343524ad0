import { PhoneFailure } from './phone-failure'

// For browsers without the Clipboard API, which is also missing on plain HTTP.
function copySelection(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  field.readOnly = true
  field.style.cssText = 'position:fixed;opacity:0'
  document.body.append(field)
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

let lastCopied = ''

/**
 * Copies a text or the result of a promise. Safari only allows copying that starts during a tap, so pass the promise
 * instead of awaiting it first.
 */
export async function writeClipboard(text: string | Promise<string>) {
  try {
    const plain = Promise.resolve(text).then((content) => new Blob([content], { type: 'text/plain' }))
    await navigator.clipboard.write([new ClipboardItem({ 'text/plain': plain })])
  } catch {
    if (!copySelection(await text)) throw new PhoneFailure('复制失败')
  }
  lastCopied = await text
}

export async function readClipboard(): Promise<string> {
  try {
    return await navigator.clipboard.readText()
  } catch {
    // Without permission to read the clipboard, return the text that the app has copied last.
    if (lastCopied) return lastCopied
    throw new PhoneFailure('无法读取剪贴板')
  }
}
