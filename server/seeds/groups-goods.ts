/** The choices for the shops' goods by the id of the goods, with their surcharges. */
export const choices: Record<number, Record<string, Record<string, number>>> = {
  1: { 适用: { 成猫: 0, 幼猫: 0 }, 净含量: { '1.5kg': 0, '5kg': 168 } },
  2: { 适用: { 小型犬: 0, 中型犬: 10 }, 净含量: { '2kg': 0, '6kg': 160 } },
  3: { 口味: { 鸡肉慕斯: 0, 金枪鱼慕斯: 0 } },
  4: { 口味: { 原味: 0, 三文鱼: 6 } },
  5: { 规格: { '6 支装': 0, '12 支装': 22 } },
  6: { 颜色: { 奶白: 0, 雾灰: 0 } },
  7: { 口味: { 原味: 0, 绿茶: 0 }, 规格: { '4 包': 0, '8 包': 50 } },
  8: { 颜色: { 米色: 0, 深灰: 0 } },
  9: { 尺寸: { 中号: 0, 大号: 20 } },
  10: { 尺寸: { 中号: 0, 大号: 20 } },
  13: { 长度: { '1.5m': 0, '3m': 10 }, 颜色: { 橙色: 0, 蓝色: 0 } },
  14: { 颜色: { 焦糖色: 0, 黑色: 0 }, 尺寸: { S: 0, M: 0, L: 6 } },
  15: { 规格: { 三色装: 0, 单色装: 0 } },
  16: { 规格: { '附 3 个替换头': 0, '附 6 个替换头': 6 } },
  17: { 规格: { '5 只装': 0, '10 只装': 13 } },
  18: { 香型: { 燕麦: 0, 茶树: 0 }, 净含量: { '500ml': 0, '1L': 30 } },
  21: { 尺寸: { 中号: 0, 大号: 60 } },
  22: { 颜色: { 奶茶色: 0, 雾蓝: 0 } },
  23: { 规格: { '200 片': 0, '400 片': 45 } },
}

/** Unavailable combinations. */
export const unavailable = [['幼猫', '5kg']]

/** Low stocks of some choices. */
export const lowStocks: Record<string, number> = { '3m 蓝色': 0, 深灰: 1 }

/** The possible sizes of teams with their price in per cent of the normal price in a team. */
export const ladders: Record<number, [people_num: number, discount: number][]> = {
  4: [
    [5, 100],
    [10, 90],
  ],
  7: [
    [3, 100],
    [5, 95],
    [8, 85],
  ],
}

/** Maximum number of pieces that a user can buy in teams. */
export const purchaseLimits: Record<number, number> = { 16: 2, 23: 4 }

/** Teams with missing members. `members` is the number of members who have paid. */
export const openTeams: [goods_id: number, members: number, tier?: number][] = [
  [1, 2],
  [1, 1],
  [1, 2],
  [2, 2],
  [3, 1],
  [7, 2],
  [7, 3, 1],
  [13, 1],
  [16, 4],
]
