import { computed, onBeforeUnmount, onMounted, ref, watch, type Ref } from 'vue'
import { onShow } from '@/platform/pages'
import { useScrollTop } from '@/platform/pages/use-scroll-top'

/** Decides whether the home page scrolls, or the columns of services in it. */
export function useHomeScroll(banner: Readonly<Ref<HTMLElement | null>>, end: Readonly<Ref<HTMLElement | null>>) {
  const pagescrollTop = useScrollTop(banner)
  /** The page is scrolled to its end. A short page can't reach the scroll position below. */
  const isAtEnd = ref(false)
  /** Whether the columns scroll by themselves, because the page has scrolled far enough. */
  const isgoodsScroll = computed(() => pagescrollTop.value > 250 || isAtEnd.value)

  const observer = new IntersectionObserver((entries) => {
    isAtEnd.value = entries.at(-1)?.isIntersecting ?? false
  })
  onMounted(() => end.value && observer.observe(end.value))
  onBeforeUnmount(() => observer.disconnect())

  // The first selection of a category scrolls to the services. Later ones don't scroll the page.
  let hasScrolledToGoods = false

  function showGoods() {
    if (!hasScrolledToGoods) banner.value?.scrollIntoView({ behavior: 'smooth', block: 'start' })
    hasScrolledToGoods = true
  }

  watch(pagescrollTop, (top) => {
    if (top <= 100) hasScrolledToGoods = false
  })
  onShow(() => {
    hasScrolledToGoods = false
  })

  return { isgoodsScroll, showGoods }
}
