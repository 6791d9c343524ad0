import { usePage } from '@/platform/pages'

/** Where something sticks that stays in reach: at the top of the page, or below the header that the page has itself. */
export const usePinnedTop = () => (usePage().window.navigationStyle === 'custom' ? 'var(--header-height)' : '0px')
