/*
 * Requests diary entries page by page, for either a service or a sitter.
 */
import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { CourierDiary } from '@/types/diary'
import { orEmpty, record } from '@/types/reader'

/** A service or a sitter whose diary entries are requested. */
type DiarySubject = { id: number | string } | { id: ''; user_id: number | string }

/**
 * A sitter is requested with an empty `id` next to `user_id`; the spread sends both.
 */
export const getDiaries = async (subject: DiarySubject, page: number) =>
  (
    await $api.get({
      url: '/v1/rededa.store.goods.goods/diary',
      reads: orEmpty(record({ diary: paged(CourierDiary) })),
      data: { ...subject, page },
    })
  ).diary
