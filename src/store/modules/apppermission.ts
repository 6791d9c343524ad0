import { defineStore } from 'pinia'
import type { PermissionItem } from '@/types/notice'

/** The last shown state of the phone settings, for settings whose state the phone doesn't report. */
export const useApppermission = defineStore('apppermission', {
  state: () => ({ list: [] as PermissionItem[] }),
  actions: {
    update(list: PermissionItem[]) {
      this.list = list
    },
  },
})
