import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import { FormTemplateApiPaths } from './paths'

/** A form that the platform's staff have put together. */
export interface FormTemplate {
  id: number
  name: string
  sources: string
}

export const getFormTemplates = () =>
  $api.get<PagedResult<FormTemplate>>({
    url: FormTemplateApiPaths.templateindex,
    shape: 'page',
    data: { sort: '', order: '', page: 1 },
  })
