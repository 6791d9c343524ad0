import { defineStore } from 'pinia'

export const useUsercard = defineStore('usercard', {
  state: () => ({ yearcardObj: {} as { id?: number; discount?: number } }),
  getters: { isyearcard: (state) => Boolean(state.yearcardObj.id) },
  actions: {
    clear() {
      this.$reset()
    },
  },
})
