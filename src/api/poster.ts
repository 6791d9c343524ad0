import { $api } from '@/common/request/request'
import type { PosterTemplate } from '@/types/poster'

export const getPosterTemplates = () => $api.post<PosterTemplate[]>({ url: '/v1/common/qrcode', shape: 'list' })
