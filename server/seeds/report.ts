/** Reports about visits for some categories of services. Each visit uses the next text. */
interface SeededReport {
  categories: number[]
  /** Numbers of pictures in `/uploads/scene` before, during and after the visit. */
  before: number[]
  /** If missing, the picture of the service is used, because it shows the right animal. */
  during?: number[]
  after: number[]
  /** Id of a video in the cloud drive. */
  video?: string
  texts: string[]
}

/** A transport has one report, which is extended during the journey. */
export const transportReport = {
  collected: { text: '已接到宠物，精神和食欲都正常。航空箱、检疫证明和随身玩具一并交接。', pictures: [13, 29] },
  onTheWay: { text: '途中停靠，喂水、放风、换了尿垫，一切正常，继续出发。' },
  turned: { text: '托运已取消，正在把宠物送回起点，路上照常喂水、放风。' },
  returned: { text: '宠物已送回起点，请检查它的状态。' },
  delivered: { text: '宠物已安全送达，请检查后确认收货。', pictures: [25, 17] },
}

export const seededReports: SeededReport[] = [
  {
    categories: [1101, 1501],
    before: [1, 3],
    during: [4, 22],
    after: [5, 8],
    video: 'feed-cat',
    texts: [
      '到家时两只都在门口等着。换了新粮和饮用水，铲了两次猫砂，尿团大小正常。走之前陪玩了十五分钟逗猫棒，门窗和水电都检查过了。',
      '今天胃口很好，早上的粮吃得干干净净。猫砂补到了标记线，给饮水机换了滤芯。它主动跳上沙发让我摸了好一会儿。',
      '粮剩了小半碗，已按备注补足。精神不错，追着球跑了好几圈。离开前确认了阳台的窗户和纱窗都已关好。',
    ],
  },
  {
    categories: [1102, 1201],
    before: [10, 7],
    during: [2, 9],
    after: [28, 15],
    video: 'walk-dog',
    texts: [
      '一路上很乖，走走停停四十分钟，大小便都正常。回家擦了脚，喝了半碗水，现在趴在垫子上休息。',
      '今天遇到一只金毛，玩得特别开心。全程牵绳，过马路都抱着走。回来后补了粮和水，胸背带已挂回玄关。',
      '外面有点凉，给它穿了小衣服。路线换成了小区东侧的草地，车少安静。回家后梳了毛，没有发现异常。',
    ],
  },
  {
    categories: [1301],
    before: [10],
    after: [29],
    texts: [
      '先让它适应了水温，洗了两遍，吹干后梳通。耳朵和脚底毛也清理过，皮肤没有发现异常。用过的地方都擦干了。',
      '今天很配合，吹风时有点紧张，中途停下来安抚了一会儿。毛已经全干，没有打结。',
    ],
  },
  {
    // The pet stays at the sitter's home.
    categories: [1401, 1402],
    before: [10],
    after: [29],
    texts: [
      '今天按餐单吃了饭，饮水和排便都正常。玩累了，正趴在垫子上打盹。',
      '精神很好，已经熟悉了这里，会自己去找水喝。梳了毛，没有发现异常。',
    ],
  },
  {
    categories: [],
    before: [10],
    after: [29],
    texts: [
      '按备注完成了今天的照护，毛孩子状态稳定，吃喝和排便都正常。用过的东西已放回原处，离开前检查了门窗水电。',
      '今天很配合，全程没有应激。服务过程拍了照片，有不清楚的地方随时联系我。',
    ],
  },
]
