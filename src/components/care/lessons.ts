/*
 * Holds the fixed texts of the dog lessons, grouped into courses. Each lesson is built by one
 * helper, which turns a short picture path into an image address when the module loads.
 */
import { oss } from '@/common/images'

export interface LessonItem {
  title: string
  content: string
  /** The user's progress. */
  learn: string
  imgUrl: string
}

/**
 * `picture` is the path below `/uploads/` without its extension, so `scene/28` stands for
 * `/uploads/scene/28.png`. Every lesson starts with the same progress, as nothing here reads or
 * stores what the user has learned.
 */
const lesson = (picture: string, title: string, content: string): LessonItem => ({
  title,
  content,
  learn: '未开始学习',
  imgUrl: oss(`/uploads/${picture}.png`, 110, 110),
})

/** The lessons of the school for dogs, with a course for each tab. */
export const courses = [
  {
    title: '训犬必读',
    lessons: [
      lesson('service/train-dog', '训练前要准备什么', '选一个安静的地方，备好小块零食和牵引绳，每次练习不超过十分钟。'),
      lesson('service/puppy', '幼犬从几个月开始学', '到家一周后就可以学名字和定点上厕所，越早开始越轻松。'),
      lesson('scene/28', '奖励怎么给才有效', '动作做对的一两秒内就给奖励，它才知道是因为什么。'),
      lesson('scene/2', '为什么不要打骂', '惩罚只会让它害怕你，不会让它明白该怎么做。'),
      lesson('scene/10', '教它认识自己的名字', '叫一声名字，它看向你就给奖励，每天练习几分钟。'),
      lesson('service/day-care', '和别的狗狗打招呼', '先隔着几米慢慢走过，双方放松了再靠近。'),
      lesson('scene/6', '习惯洗澡和剪指甲', '从摸爪子开始，每次只前进一小步，配合零食。'),
      lesson('service/holiday', '独自在家不焦虑', '从离开一分钟练起，出门和回家都保持平静。'),
    ],
  },
  {
    title: '基本技能',
    lessons: [lesson('scene/18', '坐下和等待', '零食举过头顶向后移，它自然会坐下；坐稳以后再慢慢延长等待的时间。')],
  },
  {
    title: '花活杂技',
    lessons: [
      lesson('service/feed-dog', '握手和击掌', '把零食握在手心，它伸爪来扒时打开手掌，再加上口令。'),
      lesson('scene/9', '原地转圈', '用零食在它鼻子前画一个圈，转完一圈马上奖励。'),
    ],
  },
]
