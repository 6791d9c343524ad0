/*
 * Provides the first notices of user 1, written with ages that become timestamps when
 * `seededNotices` is called. That function splits each seed: `type` and `isRead` stay beside the
 * notice, and the remaining fields go into `item`, where sender and time are added.
 */
import { noticeSenders } from '../../src/models/notice'
import type { NoticeItem, NoticeType } from '../../src/types/notice'
import { DAY, HOUR, MINUTE, now } from '../base/time'

/**
 * A notice as written below. `createtime` is replaced by `ago`, and `come` becomes optional
 * because the sender usually follows from the type.
 */
type Seed = Omit<NoticeItem, 'createtime' | 'come'> & {
  type: NoticeType
  /**
   * Age in seconds, subtracted from `now()`.
   */
  ago: number
  /**
   * Counts as false when left out, so the first three notices start unread.
   */
  isRead?: boolean
  /**
   * Overrides the default sender, as `item` is spread after it. Without it, orders get
   * `noticeSenders.order` and the other types Tovimo.
   */
  come?: string
}

/**
 * Sorted from the newest to the oldest, and the mapping keeps this order. A new seed belongs at
 * the place that its `ago` gives it. Titles and texts are finished sentences, so a name in them
 * must agree with the id and avatar in `fuser`.
 */
const noticeSeeds: Seed[] = [
  {
    type: 'order',
    ago: 25 * MINUTE,
    title: '伴宠师已接单',
    content: '苏晴已接下您的上门喂猫订单，服务前一天会与您确认钥匙交接。',
    image: '/uploads/service/feed-cat.png',
    modules: 'orderaccept',
    modules_id: 0,
    url: '/pages/petservices/servicesorder/order',
  },
  {
    type: 'hudong',
    ago: 2 * HOUR,
    title: '陈默 赞了你的动态',
    content: '奶盖今天也在认真监工',
    image: '/uploads/scene/3.png',
    modules: 'updynamicuser',
    modules_id: 0,
    fuser: { id: 2, avatar: '/uploads/avatar/2.png' },
    url: '/pages/user/homepage/user/dynamicDetail?id=2&isown=1',
  },
  {
    type: 'notice',
    ago: 5 * HOUR,
    title: '节假日服务提醒',
    content: '节假日上门服务预约量较大，建议至少提前 3 天下单。',
    modules: 'notice',
    modules_id: 1,
  },
  {
    type: 'order',
    ago: 20 * HOUR,
    title: '服务已完成',
    content: '顾小北已完成今天的遛狗服务，快去看看豆包的服务记录吧。',
    image: '/uploads/service/walk-dog.png',
    modules: 'orderfinish',
    modules_id: 0,
    url: '/pages/petservices/servicesorder/order',
    isRead: true,
  },
  {
    type: 'hudong',
    ago: 2 * DAY,
    title: '陈默 关注了你',
    content: '',
    modules: 'follow',
    modules_id: 0,
    fuser: { id: 2, avatar: '/uploads/avatar/2.png' },
    url: '/pages/user/homepage/user/index?id=2',
    isRead: true,
  },
  {
    type: 'notice',
    ago: 6 * DAY,
    title: '隐私保护升级',
    content: '门锁密码等入户信息，只有接单的伴宠师到了门口才能看到，服务结束后自动隐藏。',
    modules: 'notice',
    modules_id: 2,
    isRead: true,
  },
  {
    type: 'hudong',
    ago: 8 * DAY,
    title: '陈默 评论了你的动态',
    content: '豆包笑起来也太治愈了吧，周末一起去滨江跑跑！',
    image: '/uploads/scene/9.png',
    modules: 'dynamiccomment',
    modules_id: 1,
    fuser: { id: 2, avatar: '/uploads/avatar/2.png' },
    url: '/pages/user/homepage/user/dynamicDetail?id=1&aid=1',
    isRead: true,
  },
  {
    type: 'notice',
    ago: 9 * DAY,
    title: '推广收益到账',
    content: '您邀请的好友完成了订单，8.50 元收益已存入余额。',
    modules: 'promote',
    modules_id: 0,
    isRead: true,
  },
  {
    type: 'notice',
    ago: 12 * DAY,
    title: '动态未通过审核',
    content: '您发布的一条动态含有联系方式，未能展示。删去联系方式后可以重新发布。',
    modules: 'dynamicrefuse',
    modules_id: 0,
    isRead: true,
  },
  {
    type: 'notice',
    ago: 15 * DAY,
    title: '伴宠师资料待完善',
    content: '您的接单资料还差一步，请在商家端补充服务区域。',
    modules: 'ordercourieraudittocourier',
    modules_id: 0,
    url: '/pages/user/check/index',
    isRead: true,
  },
]

/** Returns the notices that user 1 has at the start. */
export const seededNotices = () =>
  noticeSeeds.map(({ ago, type, isRead = false, ...item }) => ({
    user_id: 1,
    type,
    isRead,
    item: { come: type === 'order' ? noticeSenders.order : 'Tovimo', ...item, createtime: now() - ago },
  }))
