/*
 * Serves the diaries shown with a service or a sitter, one page at a time and adapted to the
 * visitor.
 */
import { pageOf } from '../base/call'
import type { Routes } from '../records/call'
import { courierDiary, diaries } from '../records/diary'

export const routes: Routes = {
  'GET /v1/rededa.store.goods.goods/diary': ({ input, visitor, origin }) => {
    const goods = input.number('id')
    const sitter = input.number('user_id')
    // With both ids, a diary has to match both. With neither id, the list is empty instead of
    // showing all diaries.
    const ownDiaries = diaries().filter(
      ({ goods_id, courier_id }) => (goods ? goods_id === goods : sitter) && (!sitter || courier_id === sitter),
    )
    return { diary: pageOf(ownDiaries, input, (diary) => courierDiary(diary, origin, visitor)) }
  },
}
