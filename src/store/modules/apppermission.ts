import { defineStore } from 'pinia'
import type { PermissionItem } from '@/types/notice'

/** The phone settings as the user has last seen them, for what the phone cannot report. */
export const useApppermission = defineStore('apppermission', {
  state: () => ({ list: [] as PermissionItem[] }),
  actions: {
    update(list: PermissionItem[]) {
      this.list = list
    },
  },
})
