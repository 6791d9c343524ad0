/** The tabs of a shop's front. */

export const tabbar = [
  { id: 'home', icon: 'shop', title: '首页' },
  { id: 'goods', icon: 'bag', title: '全部宝贝' },
  { id: 'find', icon: 'fire', title: '发现动态' },
  { id: 'classify', icon: 'todo-list', title: '店铺分类' },
] as const

export type TabbarId = (typeof tabbar)[number]['id']

/** The tabs of the front's first page. */
export const headTabs = [
  { id: 'page', title: '精选' },
  { id: 'news', title: '上新' },
  { id: 'groups', title: '拼团' },
] as const

export type HeadTab = (typeof headTabs)[number]['id']
