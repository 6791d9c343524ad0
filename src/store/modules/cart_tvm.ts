import { defineStore } from 'pinia'

export const useCartTvm = defineStore('cart_tvm', {
  state: () => ({ cartnum: 0 }),
  actions: {
    get() {},
    async login() {},
    clear() {
      this.$reset()
    },
  },
})
