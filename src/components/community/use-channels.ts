import { ref, type Ref } from 'vue'

/** Stands for the channel of the user's city. */
export const CITY = 'cityname'

/** The channels of the discovery section: the user's own, and those that can be added. */
export function useChannels() {
  const navlist = ref(['关注', '推荐', CITY, '科普', '种草', '萌宠', '搞笑', '宠友', '探店'])
  const addnavlist = ref(['露营', '摄影', '家装', '游戏', '壁纸', '学习', '穿搭'])
  const navlev = ref('推荐')

  function move(channel: string, from: Ref<string[]>, to: Ref<string[]>) {
    if (!from.value.includes(channel)) return
    from.value = from.value.filter((other) => other !== channel)
    to.value = [...to.value, channel]
  }

  return {
    navlist,
    addnavlist,
    navlev,
    remove: (channel: string) => move(channel, navlist, addnavlist),
    add: (channel: string) => move(channel, addnavlist, navlist),
  }
}
