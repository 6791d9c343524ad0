import { onMounted, onUnmounted, type Ref } from 'vue'

/**
 * Keeps the message in the middle of the box in place while messages are added or grow around it. The box counts its
 * scroll position from the bottom, where it follows new messages.
 */
export function useSteadyScroll(box: Ref<HTMLElement | null>) {
  let anchor: { row: Element; top: number } | undefined

  function onScroll() {
    const { left, top, width, height } = box.value!.getBoundingClientRect()
    const row = document.elementFromPoint(left + width / 2, top + height / 2)?.closest('.chat-row')
    anchor = row && box.value!.scrollTop < -1 ? { row, top: row.getBoundingClientRect().top } : undefined
  }

  const observer = new ResizeObserver(() => {
    if (!anchor?.row.isConnected) return
    const offset = anchor.row.getBoundingClientRect().top - anchor.top
    if (Math.abs(offset) > 1) box.value!.scrollTop += offset
  })
  onMounted(() => observer.observe(box.value!.firstElementChild!))
  onUnmounted(() => observer.disconnect())

  return { onScroll }
}
