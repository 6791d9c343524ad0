/*
 * Builds the address of a mall's page, so that callers needn't know which folder the mall's pages
 * are in.
 */
import { mallFolders } from '@/models/mall'
import { address, type QueryValue } from '@/platform/pages'
import type { Mall } from '@/types/mall'

type Page = 'welfareDetails' | 'addorder' | 'order' | 'order_details'

export const mallPage = (mall: Mall, page: Page, query: Record<string, QueryValue> = {}) =>
  address(`/pages/user/${mallFolders[mall]}/${page}`, query)
