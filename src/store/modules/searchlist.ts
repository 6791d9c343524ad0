import { defineStore } from 'pinia'

export const useSearchlist = defineStore('searchlist', {
  actions: {
    async merge() {},
    clear() {
      this.$reset()
    },
  },
})
