import { defineStore } from 'pinia'

export type ChatRecord = Record<string, unknown>

export const useChat = defineStore('chat', {
  state: () => ({ list: [] as unknown[] }),
  actions: {
    start() {},
    async get() {},
    close() {},
    setChat(_message: ChatRecord) {},
    tvmsetChat(_message: ChatRecord) {},
    clear() {
      this.close()
      this.$reset()
    },
  },
})
