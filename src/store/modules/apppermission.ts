import { defineStore } from 'pinia'

/** Permission states that the notification settings remember for what the phone cannot report. */
export const useApppermission = defineStore('apppermission', {
  state: () => ({ list: [] as { name: string; state: boolean }[] }),
  actions: {
    update(list: { name: string; state: boolean }[]) {
      this.list = list
    },
  },
})
