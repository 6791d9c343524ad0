/** The exams for job applications. */

export interface PaperQuestion {
  /**
   * The wording of the question. It has to carry every instruction itself, since no other field
   * holds one: `judge` puts 判断： in front of its statements, and the text questions ask for a
   * number in brackets because their patterns accept little else.
   */
  name: string
  /** The options. Right ones begin with "*". More than one right option makes it a multiple choice question. */
  options?: string[]
  /** The pattern of the right answer for questions with a text field. */
  text?: RegExp
  /**
   * Path of an image below /uploads. The two questions that begin with 图中 make no sense without
   * theirs: they ask about the leash in goods/13.png and the nail clippers in goods/20.png, so
   * picture and options must change together.
   */
  picture?: string
}

/**
 * An exam with its scoring. The kind of a question isn't stored but follows from its fields:
 * `text` makes it a text question, one starred option a single choice, two or more a multiple
 * choice. A second star therefore also changes the points, in both papers below from 4 to 8.
 */
export interface Paper {
  /**
   * Written out rather than taken from the position in `papers`, so reordering the papers doesn't
   * change it. It must be unique.
   */
  id: number
  title: string
  /** Points for each kind of question. */
  points: [single: number, multiple: number, text: number]
  /** Whether an incomplete answer to a multiple choice question scores half of its points. */
  hasPartPoints: boolean
  /**
   * A question has no id, so only its position and wording tell it from the others. Inserting one
   * shifts the positions of all that follow.
   */
  questions: PaperQuestion[]
}

/**
 * Turns a statement into a question with the two fixed options 正确 and 错误 and stars the one that
 * applies. With `isRight` false the options are 正确 and *错误. As exactly one is starred, the
 * question counts as a single choice and needs no kind of its own in `points`.
 */
const judge = (name: string, isRight: boolean, picture?: string): PaperQuestion => ({
  name: `判断：${name}`,
  options: isRight ? ['*正确', '错误'] : ['正确', '*错误'],
  picture,
})

/**
 * Both papers add up to 100 points, and a new or removed question upsets that unless `points` is
 * adapted. Each has 14 single choice questions, four of them from `judge`, five multiple choice
 * and one text question: 14 × 4 + 5 × 8 + 1 × 4 = 100. The text patterns are anchored at both ends
 * and list the spellings they accept: 3, the full-width ３ and 三 match, with or without 张, but a
 * space or any other word around the number makes the answer wrong.
 */
export const papers: Paper[] = [
  {
    id: 28,
    title: '宠托师岗位考试',
    points: [4, 8, 4],
    hasPartPoints: false,
    questions: [
      {
        name: '出发前发现自己会迟到20分钟，应该怎么做？',
        options: ['到了以后再解释', '*立即联系主人，说明原因和新的到达时间', '请没有认证的朋友先去', '直接取消订单'],
      },
      {
        name: '第一次上门，猫躲在沙发下面不肯出来。最合适的做法是？',
        options: [
          '伸手把它抱出来',
          '用逗猫棒把它赶出来',
          '*放好食物和水，蹲下轻声说话，等它自己靠近',
          '搬开沙发，让它没有地方躲',
        ],
      },
      {
        name: '清理猫砂盆时，发现公猫反复蹲砂盆却尿不出来，这说明什么？',
        options: ['水喝多了', '*可能是尿道堵塞，需要立即联系主人并送医', '猫砂的牌子不合适', '它在占地盘'],
        picture: '/uploads/scene/3.png',
      },
      judge('主人没有交代时，可以给猫狗吃自己带来的零食。', false),
      {
        name: '猫误食了百合花的叶子，应该怎么做？',
        options: ['喂一些牛奶', '先观察一天', '喂盐水催吐', '*立即联系主人，尽快送往医院'],
      },
      {
        name: '下面哪些食物对狗有毒？',
        options: ['*巧克力', '*葡萄', '煮熟的鸡胸肉', '*洋葱'],
      },
      {
        name: '图中的用品，在遛狗时应该怎样使用？',
        options: [
          '到了空旷的地方可以解开',
          '*出门前扣好，全程牵着，直到回到家里',
          '系在电动车上慢慢骑',
          '交给路过的孩子牵一会儿',
        ],
        picture: '/uploads/goods/13.png',
      },
      judge('离开主人家以前，要确认门窗、水电和饮水，并拍照上传。', true),
      {
        name: '主人把门锁密码写在订单里，应该怎样对待？',
        options: ['记在手机备忘录里备用', '发给同事备份', '*只在订单页面查看，不抄写，不转发', '写在钥匙牌上'],
      },
      {
        name: '进门以后、接触宠物以前，应该做哪些事？',
        options: ['*穿好鞋套', '*洗手或消毒', '打开窗户通风', '*随手关门，防止宠物跑出去'],
      },
      {
        name: '夏天，主人预约了13点遛狗，柏油路面烫手。应该怎么做？',
        options: ['按时走完全程', '*和主人商量改到清晨或傍晚', '用冷水把狗淋湿再走', '让它跑快一点，减少踩地的时间'],
      },
      {
        name: '狗大口喘气、流口水、牙龈发红、走路不稳，最可能是什么情况？',
        options: ['*中暑', '太兴奋', '饿了', '在换毛'],
        picture: '/uploads/scene/2.png',
      },
      judge('服务照片里拍到了主人的合影和门牌号，可以发到自己的社交账号。', false),
      {
        name: '出现哪些情况时，应该马上联系主人和平台客服？',
        options: ['*宠物跑出了家门', '*宠物呕吐不止', '猫在窗台上睡觉', '*发现家里漏水'],
      },
      {
        name: '给猫喂药片，正确的做法是？',
        options: [
          '碾碎拌进一整碗猫粮',
          '今天忘了喂，明天加倍补上',
          '捏住鼻子灌下去',
          '*按主人交代的剂量，轻轻固定头部，把药放在舌根，再喂一点水',
        ],
        picture: '/uploads/scene/27.png',
      },
      {
        name: '两只猫喜欢在窗边晒太阳。离开以前应该怎么做？',
        options: ['打开窗户让它们透气', '*确认窗户和纱窗都已经关好锁好', '把它们关进航空箱', '把窗帘拉上'],
        picture: '/uploads/scene/8.png',
      },
      judge('猫超过24小时没有进食，需要告诉主人。', true),
      {
        name: '清理猫砂盆时，哪些做法是对的？',
        options: ['*铲干净结团', '*观察排泄物的颜色和形状', '把猫砂倒进马桶冲走', '*结束以后洗手'],
      },
      {
        name: '主人提出加微信私下付款，应该怎么做？',
        options: ['收现金，给主人打折', '*婉拒，说明通过平台付款才有保障', '*向平台客服反映', '约定下次再私下合作'],
      },
      { name: '每次上门服务，至少要上传几张照片？（请填写数字）', text: /^([3３三])张?$/ },
    ],
  },
  {
    id: 29,
    title: '宠物专业服务考试',
    points: [4, 8, 4],
    hasPartPoints: true,
    questions: [
      {
        name: '给狗洗澡，水温多少合适？',
        options: ['20℃左右', '*35℃至38℃', '45℃以上', '冷水就可以'],
        picture: '/uploads/scene/6.png',
      },
      {
        name: '泰迪站在美容台上，你需要离开一下。应该怎么做？',
        options: ['叮嘱它不要动', '把牵引绳系紧，让它站着等', '*先把它抱下来安置好，再离开', '关上灯让它安静'],
        picture: '/uploads/scene/12.png',
      },
      judge('人用的沐浴露也可以给猫狗使用。', false),
      {
        name: '剪指甲时不小心剪到了血线，应该怎么做？',
        options: ['继续剪完再处理', '用热水冲洗', '不用处理', '*用止血粉按压伤口，并告诉主人'],
      },
      {
        name: '洗澡以前需要检查哪些地方？',
        options: ['*皮肤有没有伤口或红疹', '*耳朵有没有异味', '项圈是什么牌子', '*毛发有没有打结'],
      },
      {
        name: '教狗坐下，应该在什么时候奖励它？',
        options: ['*它坐下以后的一两秒内', '训练结束以后', '回到家里以后', '第二天'],
        picture: '/uploads/scene/18.png',
      },
      judge('体罚能让狗更快学会定点如厕。', false),
      {
        name: '长毛猫腋下的毛结成了毡，应该怎么处理？',
        options: [
          '贴着皮肤一剪刀剪掉',
          '*用手护住皮肤，以开结梳或电推慢慢处理',
          '用力把它扯开',
          '先泡在水里，等它变软',
        ],
      },
      {
        name: '用吹风机吹干时，哪种做法是对的？',
        options: ['贴近皮肤，吹得快', '对着脸吹', '*保持距离，用低温，不停移动', '关在箱子里用最高温吹'],
      },
      {
        name: '狗感到紧张时，常见的信号有哪些？',
        options: ['*频繁舔嘴唇', '*不困却打哈欠', '叼来玩具邀请你玩', '*尾巴夹紧'],
      },
      {
        name: '图中的工具用来做什么？',
        options: ['拔耳毛', '*修剪指甲', '梳开毛结', '清洁牙齿'],
        picture: '/uploads/goods/20.png',
      },
      {
        name: '幼犬打完最后一针疫苗，什么时候洗澡比较稳妥？',
        options: ['当天', '第二天早上', '*一周以后', '成年以后'],
      },
      judge('每服务完一只宠物，工具和台面都要消毒。', true),
      {
        name: '一份训练计划应该包括什么？',
        options: ['*明确的目标', '*每次时间短、次数多的练习', '不给食物，直到它学会', '*主人可以在家复习的方法'],
      },
      {
        name: '洗澡时，猫突然张嘴喘气，应该怎么做？',
        options: ['加快速度洗完', '调低水温继续洗', '*立即停止，擦干保暖，联系主人并准备送医', '给它喂一点零食'],
      },
      {
        name: '狗护着食盆低吼，应该怎么做？',
        options: ['当面把食盆拿走', '*不伸手抢，用更喜欢的食物把它引开', '大声训斥', '按住它，直到它放弃'],
      },
      {
        name: '哪些情况应该暂停洗护，并告诉主人？',
        options: ['*发烧、精神很差', '*手术伤口还没有愈合', '毛色比照片上深', '*接近预产期'],
      },
      judge('耳朵进了水，要用棉签伸进耳道深处擦干。', false),
      {
        name: '上门洗护结束以后，需要向主人交代什么？',
        options: ['*皮肤和耳朵的情况', '*今天用了哪些产品', '其他客人的地址', '*下次洗护的建议时间'],
      },
      { name: '预计迟到超过多少分钟，就要提前联系主人？（请填写数字）', text: /^(15|１５|十五)(分钟)?$/ },
    ],
  },
]
