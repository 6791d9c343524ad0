import { usePage } from '@/platform/pages/index'

/** Where the sticky parts of a page stop: at its top, or below the header that the page has itself. */
export const usePinnedTop = () => (usePage().window.navigationStyle === 'custom' ? 'var(--header-height)' : '0px')
