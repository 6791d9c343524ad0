/** Content of the food guide. Cats and dogs must not eat any of these foods. */

export interface FoodItem {
  /** Path on the CDN. */
  url: string
  name: string
}

const pictures = {
  葡萄: 'grape',
  葡萄干: 'raisin',
  牛油果: 'avocado',
  樱桃: 'cherry',
  洋葱: 'onion',
  大蒜: 'garlic',
  大葱: 'leek',
  韭菜: 'chive',
  巧克力: 'chocolate',
  咖啡: 'coffee',
  啤酒: 'beer',
  口香糖: 'gum',
}

/**
 * A food needs an entry in `pictures` before it can be named here, which the type of `names`
 * enforces. 洋葱 becomes `/uploads/food/onion.png`.
 */
const group = (title: string, ...names: (keyof typeof pictures)[]) => ({
  title,
  arrfood: names.map((name): FoodItem => ({ name, url: `/uploads/food/${pictures[name]}.png` })),
})

/**
 * A food may be in several groups, as 洋葱 is, so its name is unique only within a group.
 */
export const diet = [
  group('水果类', '葡萄', '葡萄干', '牛油果', '樱桃'),
  group('葱蒜类', '洋葱', '大蒜', '大葱', '韭菜'),
  group('零食饮品', '巧克力', '咖啡', '啤酒', '口香糖'),
  group('厨房里常见', '洋葱', '大葱', '大蒜', '巧克力'),
  group('聚餐时留意', '啤酒', '葡萄', '牛油果', '咖啡'),
]

const kinds = ['慎吃', '能吃', '水果', '肉蛋类', '叶类蔬菜']
/**
 * The id is the position: 禁吃 is 0, the five kinds are 1 to 5, and their repetition is 6 to 10.
 * Names occur twice, so only the id tells entries apart.
 */
export const typelist = ['禁吃', ...kinds, ...kinds].map((name, id) => ({ id, name }))

export const historyNum = ['葡萄', '巧克力', '洋葱']

export const hotSea = [
  { name: '西瓜', tag: '热' },
  { name: '鸡蛋', tag: '热' },
  { name: '牛奶', tag: '热' },
  { name: '葡萄', tag: '热' },
  ...['巧克力', '洋葱', '三文鱼', '南瓜', '酸奶', '苹果'].map((name) => ({ name })),
]
