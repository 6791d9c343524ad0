/** The sample topic that all topic pages of the community show. */

export const title = '萌宠玩具新发现'

export const topicCategories = [
  '官方推荐',
  '搞笑激萌',
  '萌宠日常',
  '宠届百科',
  '好物种草',
  '宠友扎堆',
  '救助互助',
  '往期精选',
]

/** Topics to choose from; the first, second and eighth are activities. */
export const topicItem = Array.from({ length: 11 }, (_, at) => ({
  name: '宠物宝藏零食大开箱',
  sign: [0, 1, 7].includes(at) ? '活动' : '',
  pNum: '8.7万',
}))

export const announcement =
  '亲爱的宠友们，有奖话题【萌宠玩具新发现】已经结束，恭喜以下获奖的朋友！客服会在三个工作日内联系您寄送奖品。请认准官方账号，凡是要求转账或提供验证码的都是骗子，谨防上当。'

export const contributor = { avatar: '/uploads/avatar/11.png', nickname: 'Mapolu', given: '8.0w' }
