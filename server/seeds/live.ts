/** A live stream that never ends. It repeats a video. */
export const seededLive = {
  id: 1,
  user_id: 3101,
  content: '猫咪试玩员上岗，玩具爬架现场测',
  image: '/uploads/scene/4.png',
  goods_ids: [8, 3, 4, 9],
  film: 'play-cat',
  like: 2386,
  /** Number of additional viewers. */
  others: 326,
}

/** Comments of other viewers. */
export const liveComments = [
  '主播家的猫好精神',
  '这个爬架多高呀',
  '刚下单了冻干，期待',
  '胖橘能用吗',
  '求链接，求优惠',
  '已经回购第三次了',
  '我家猫看直播看入迷了',
]
