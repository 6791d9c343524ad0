/*
 * Derives the pictures and film titles of the samples from the first entries of `datalist`, and
 * adds a fixed article and comments. Reordering that list therefore changes what is shown here.
 */
import { oss } from '@/common/images'
import { datalist } from './sample-content'

/** The content of the sample post and of the sample videos. Both are posts of the community's wall. */

export const imagelist = datalist.slice(0, 4).map(({ thumb }) => thumb)

export const content = `<div style="line-height: 20px"><p><strong>#晒晒毛孩子的购物车# 赢年度好礼</strong></p>
<p>亲爱的宠友们：一年到头，你给它买过最值的一样东西是什么？把清单晒出来，也让更多毛孩子用上。</p>
<p>活动时间<br>即日起至本月最后一天 20:00</p>
<p>参与方式<br>发布一篇带有本话题的图文，说说它和它的宝贝。</p>
<p>活动奖励<br>话题贡献榜第 1 名：智能饮水机一台<br>第 2 至 3 名：主食罐头一箱<br>第 4 至 5 名：逗猫棒礼盒一份</p>
<p>小贴士<br>榜单每两小时更新一次，浏览和互动越多，排名越靠前。</p></div>`

/**
 * Takes the whole post but reads only its title, so a film and its post share the same words.
 */
const film = (name: string, { title }: { title: string }) => ({
  src: oss(`/uploads/video/${name}.mp4`, 0, 0, 0, 'video'),
  title,
})
/**
 * Position 1 is the post about a walk with the dog and position 0 the one about cats, so each
 * title suits its film.
 */
export const films = [film('walk-dog', datalist[1]!), film('play-cat', datalist[0]!)]

export const commentList = [
  { imgUrl: '/uploads/avatar/5.png', name: '没想好', con: '这条路线我也走过，树荫特别多', time: '4小时前' },
  { imgUrl: '/uploads/avatar/8.png', name: '橘子汽水', con: '它回头等你的那一下太可爱了', time: '6小时前' },
  { imgUrl: '/uploads/avatar/14.png', name: '一只柯基', con: '周末约起来，我家柯基也想去', time: '1天前' },
]
