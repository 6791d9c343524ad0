import { defineStore } from 'pinia'

export const useUsertask = defineStore('usertask', {
  actions: {
    task_online() {},
    task_onlineDown() {},
  },
})
