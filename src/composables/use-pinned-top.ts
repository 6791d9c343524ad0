import { usePage } from '@/platform/pages/index'

/** Returns the `top` of a page's sticky parts: the top of the page, or the bottom of its custom header. */
export const usePinnedTop = () => (usePage().window.navigationStyle === 'custom' ? 'var(--header-height)' : '0px')
