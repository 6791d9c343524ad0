import { onMounted, onUnmounted, type Ref } from 'vue'

/**
 * Keeps what is read in its place while messages come, load or grow around it. The box counts its scroll from its
 * foot; there, at 0, it follows what comes.
 */
export function useSteadyScroll(box: Ref<HTMLElement | null>) {
  let read: { row: Element; top: number } | undefined

  function onScroll() {
    const { left, top, width, height } = box.value!.getBoundingClientRect()
    const row = document.elementFromPoint(left + width / 2, top + height / 2)?.closest('.chat-row')
    read = row && box.value!.scrollTop < -1 ? { row, top: row.getBoundingClientRect().top } : undefined
  }

  const grown = new ResizeObserver(() => {
    if (!read?.row.isConnected) return
    const moved = read.row.getBoundingClientRect().top - read.top
    if (Math.abs(moved) > 1) box.value!.scrollTop += moved
  })
  onMounted(() => grown.observe(box.value!.firstElementChild!))
  onUnmounted(() => grown.disconnect())

  return { onScroll }
}
