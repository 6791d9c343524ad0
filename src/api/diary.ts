import { $api } from '@/common/request/request'
import type { PagedResult } from '@/types/common'
import type { CourierDiary } from '@/types/diary'

/** The diaries of a service's visits, or of a sitter. */
type DiarySubject = { id: number | string } | { id: ''; user_id: number | string }

export const getDiaries = async (subject: DiarySubject, page: number) =>
  (
    await $api.get<{ diary: PagedResult<CourierDiary> }>({
      url: '/v1/rededa.store.goods.goods/diary',
      shape: ['diary'],
      data: { ...subject, page },
    })
  ).diary
