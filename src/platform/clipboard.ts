import { PhoneFailure } from './phone-failure'

// Browsers without the clipboard service, or on plain http, still copy a selected text.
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

/** Copies a text, or one that is still to come. Safari has to hear of that before the tap waits for an answer. */
export async function writeClipboard(text: string | Promise<string>) {
  try {
    const plain = Promise.resolve(text).then((known) => new Blob([known], { type: 'text/plain' }))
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
    // The browser doesn't let the app read its clipboard, but the app knows what it has copied itself.
    if (lastCopied) return lastCopied
    throw new PhoneFailure('无法读取剪贴板')
  }
}
