import { defineStore } from 'pinia'
import { completeTask, getTaskRecords } from '@/api/points'
import { events } from '@/common/events'
import { timeToday } from '@/common/time'
import { storage } from '@/platform/storage'
import { toast } from '@/platform/ui'
import type { PointsTaskRecord } from '@/types/points'
import { belongsToUser, ofSession } from '@/common/session'

/** Seconds in the front that the daily online task asks for. */
const TARGET = 60

type DayStamp = ReturnType<typeof timeToday>

const dayNumber = ({ year, month, day }: DayStamp) => Number(year) * 10_000 + Number(month) * 100 + Number(day)

let timer: ReturnType<typeof setInterval> | undefined

/** Points tasks, and the count of today's seconds in the front. */
export const useUsertask = defineStore('usertask', {
  state: () => ({ tasklist: [] as PointsTaskRecord[], seconds: 0 }),
  actions: {
    task_online() {
      clearInterval(timer)
      timer = undefined
      this.seconds = 0
      let stored = storage.get<number>('onlinetime') ?? 0
      const reached = storage.get<DayStamp>('onlinetaskTime')
      if (stored >= TARGET && reached && dayNumber(timeToday()) > dayNumber(reached)) {
        stored = 0
        storage.set('onlinetime', 0)
      }
      if (stored >= TARGET) return
      timer = setInterval(() => {
        this.seconds += 1
        if (stored + this.seconds >= TARGET) this.task_onlineDown()
      }, 1000)
    },

    task_onlineDown() {
      if (!timer) return
      clearInterval(timer)
      timer = undefined
      const total = (storage.get<number>('onlinetime') ?? 0) + this.seconds
      storage.set('onlinetime', total)
      if (total >= TARGET) storage.set('onlinetaskTime', timeToday())
    },

    /** Type 1 goes on with the task that the user has just chosen. */
    async getlist(type: 0 | 1) {
      this.tasklist = await ofSession(getTaskRecords())
      if (type === 1) events.emit('tocomplete')
    },

    async taskcomplete({ id, task_code, browsetime }: { id: number; task_code: string; browsetime: number }) {
      const record = this.tasklist.find(({ task_id }) => task_id === id)
      if (!record) return
      await completeTask({ task_id: record.id, task_code, browsetime })
      void this.getlist(0)
      if (task_code === 'share') events.emit('updateintegrallist')
      else void toast('任务完成')
    },
  },
})

// The seconds are the phone's, whoever is logged in.
belongsToUser({ end: () => (useUsertask().tasklist = []) })
