import { defineStore } from 'pinia'
import { events } from '@/common/events'
import type { SiteCity } from '@/types/location'

export const useGetlocation = defineStore('getlocation', {
  state: () => ({ sitecity: {} as Partial<SiteCity> }),
  actions: {
    get() {
      events.emit('getcityinfo')
    },
  },
})
