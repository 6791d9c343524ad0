import { defineStore } from 'pinia'

/** The shop's goods cart. Nothing can be put into it yet; the shop pages show its number. */
export const useCart = defineStore('cart', { state: () => ({ cartnum: 0 }) })
