import { defineStore } from 'pinia'

/** The cart for shop goods. No page adds goods to it, but the shop pages show their number. */
export const useCart = defineStore('cart', { state: () => ({ cartnum: 0 }) })
