import { onMounted, onUnmounted, type Ref } from 'vue'

/**
 * Keeps what is read in its place while messages come, load or grow around it. The box counts its scroll from its
 * foot; there, at 0, it follows what comes.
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
