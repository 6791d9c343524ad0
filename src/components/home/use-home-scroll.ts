import { computed, onBeforeUnmount, onMounted, ref, watch, type Ref } from 'vue'
import { onShow } from '@/platform/pages'
import { useScrollTop } from '@/platform/pages/use-scroll-top'

/** How the page and the columns of its services share the scrolling. */
export function useHomeScroll(banner: Readonly<Ref<HTMLElement | null>>, end: Readonly<Ref<HTMLElement | null>>) {
  const pagescrollTop = useScrollTop(banner)
  /** A page with little above its services can't move far. */
  const isAtEnd = ref(false)
  /** The page has moved far enough for the columns to scroll by themselves. */
  const isgoodsScroll = computed(() => pagescrollTop.value > 250 || isAtEnd.value)

  const observer = new IntersectionObserver((entries) => {
    isAtEnd.value = entries.at(-1)?.isIntersecting ?? false
  })
  onMounted(() => end.value && observer.observe(end.value))
  onBeforeUnmount(() => observer.disconnect())

  // The first choice of a category brings the services up; later ones leave the page where it is.
  let isUp = false

  function showGoods() {
    if (!isUp) banner.value?.scrollIntoView({ behavior: 'smooth', block: 'start' })
    isUp = true
  }

  watch(pagescrollTop, (top) => {
    if (top <= 100) isUp = false
  })
  onShow(() => {
    isUp = false
  })

  return { isgoodsScroll, showGoods }
}
