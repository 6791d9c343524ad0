/*
 * Keeps the seeded diaries and turns one of them into the form that clients get. Seeds are sorted
 * by age before they are numbered, so id 1 is the newest diary. Likes, author and videos are
 * looked up at each conversion, not stored with the diary.
 */
import { LikeKind } from '../../src/types/common'
import type { CourierDiary } from '../../src/types/diary'
import { timeFormat } from '../../src/common/time'
import { DAY } from '../base/time'
import { state } from '../base/world'
import { seededDiaries, type SeededDiary } from '../seeds/diary'
import { likesOf } from './like'
import { personOf } from './people'
import { driveVideo } from './video'

interface Diary extends Omit<SeededDiary, 'daysAgo'> {
  id: number
  /**
   * In seconds, because the milliseconds of `Date.now()` are divided by 1000.
   */
  createtime: number
}

/** Newest first. */
export const diaries = state((): Diary[] =>
  [...seededDiaries]
    .sort((one, other) => one.daysAgo - other.daysAgo)
    .map(({ daysAgo, ...diary }, at) => ({
      id: at + 1,
      createtime: Math.floor(Date.now() / 1000 - daysAgo * DAY),
      ...diary,
    })),
)

export function courierDiary(diary: Diary, origin: string, visitor?: { id: number }): CourierDiary {
  const { id, courier_id, content, createtime, pictures, videos = [] } = diary
  // Number 7 becomes /uploads/scene/7.png. `imagesArr` holds the same paths with the origin and
  // /cdn in front.
  const images = pictures.map((number) => `/uploads/scene/${number}.png`)
  // If the author isn't found, the name stays empty and the diary is still returned.
  const { nickname = '', avatar = '' } = personOf(courier_id) ?? {}
  return {
    id,
    ...likesOf(LikeKind.Diary, id, diary.up, visitor),
    user_id: courier_id,
    user: { nickname, avatar: `${origin}/cdn${avatar}` },
    content,
    createtime_text: timeFormat(createtime, 'yyyy-mm-dd hh:MM'),
    images,
    imagesArr: images.map((path) => ({ path: `${origin}/cdn${path}` })),
    videoArr: videos.map((fileId) => ({ content: driveVideo(fileId) })),
  }
}
