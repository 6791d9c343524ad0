/** Orders by friends of 林小满. `friend` is the number of the friend in the list of members. */
export const seededReferrals: [friend: number, daysAgo: number, title: string, price: string, isRefunded?: true][] = [
  [6, 28, '上门喂猫', '58.00'],
  [11, 24, '上门洗澡', '128.00'],
  [6, 18, '上门喂猫', '58.00'],
  [14, 17, '上门遛狗', '55.00', true],
  [11, 9, '宠物寄养', '170.00'],
]
