/*
 * Requests the list of poster templates by a POST without data.
 */
import { $api } from '@/common/request/request'
import { PosterTemplate } from '@/types/poster'
import { list } from '@/types/reader'

export const getPosterTemplates = () => $api.post({ url: '/v1/common/qrcode', reads: list(PosterTemplate) })
