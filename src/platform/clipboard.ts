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

export async function writeClipboard(text: string) {
  try {
    await navigator.clipboard.writeText(text)
  } catch {
    if (!copySelection(text)) throw new PhoneFailure('复制失败')
  }
  lastCopied = text
}

export async function readClipboard(): Promise<string> {
  try {
    return await navigator.clipboard.readText()
  } catch {
    // The browser keeps its clipboard to itself; what was copied in the app is known all the same.
    if (lastCopied) return lastCopied
    throw new PhoneFailure('无法读取剪贴板')
  }
}
