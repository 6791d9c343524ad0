import { onMounted, onUnmounted, type Ref } from 'vue'

/**
 * Keeps the message in the middle of the box in place while messages are added or grow around it. The box counts its
 * scroll position from the bottom, where it follows new messages.
 */
export function useSteadyScroll(box: Ref<HTMLElement | null>) {
  let readPlace: { row: Element; top: number } | undefined

  function onScroll() {
    const { left, top, width, height } = box.value!.getBoundingClientRect()
    const row = document.elementFromPoint(left + width / 2, top + height / 2)?.closest('.chat-row')
    readPlace = row && box.value!.scrollTop < -1 ? { row, top: row.getBoundingClientRect().top } : undefined
  }

  const observer = new ResizeObserver(() => {
    if (!readPlace?.row.isConnected) return
    const moved = readPlace.row.getBoundingClientRect().top - readPlace.top
    if (Math.abs(moved) > 1) box.value!.scrollTop += moved
  })
  onMounted(() => observer.observe(box.value!.firstElementChild!))
  onUnmounted(() => observer.disconnect())

  return { onScroll }
}
