/*
 * Turns the stored news texts into rows for lists, each paired with the article's HTML. Badge,
 * images and age are derived from the text and its position, and the heading repeats the row's
 * title and time.
 */
import type { NewsRow } from '../../src/types/article'
import { timeFormat } from '../../src/common/time'
import { readTexts } from '../base/texts'
import { HOUR, now } from '../base/time'
import { state } from '../base/world'

const flags: Record<string, NewsRow['flag']> = { 热门: 'hot', 首页: 'index', 推荐: 'recommend' }

function agoText(hours: number): string {
  return hours < 24 ? `${hours}小时前` : timeFormat(now() - hours * HOUR)
}

/** Newest first. A title may begin with a badge: "热门｜标题". */
export const news = state(() =>
  readTexts('news').map((text, at) => {
    // Without a ｜ the badge is empty, and so is the flag. With several, the title starts after the
    // last one.
    const [, flag_text = '', title = ''] = /^(?:(.+)｜)?(.+)$/.exec(text.title) ?? []
    const images = Array.from(text.content.matchAll(/<img src="([^"]+)"/g), ([, source = '']) => source)
    // The first article is 3 hours old and reads 3小时前. The second, at 32 hours, already gets a
    // formatted time.
    const time = agoText(3 + at * 29)
    const row: NewsRow = {
      id: text.id,
      title,
      images,
      image: images[0] ?? '',
      createtime_text: time,
      views: 180 + ((text.id * 7919) % 4000),
      flag: flags[flag_text] ?? '',
      flag_text,
    }
    return { row, content: `<h2>${title}</h2><p style="color: #999">Tovimo 编辑部 · ${time}</p>${text.content}` }
  }),
)
