import { address, type QueryValue } from '@/platform/pages'
import type { Mall } from '@/types/mall'

type Page = 'welfareDetails' | 'addorder' | 'order' | 'order_details'

/** The pages of both malls have the same names. */
export const mallPage = (mall: Mall, page: Page, query: Record<string, QueryValue> = {}) =>
  address(`/pages/user/${mall === 'integral' ? 'signin' : 'coupon'}/${page}`, query)
