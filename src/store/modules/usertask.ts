import { defineStore } from 'pinia'
import { completeTask, getTaskRecords } from '@/api/points'
import { events } from '@/common/events'
import { timeToday } from '@/common/time'
import { storage } from '@/platform/storage'
import { toast } from '@/platform/ui'
import type { PointsTaskRecord } from '@/types/points'
import { number, read, record } from '@/types/reader'
import { registerUserData, withinSession } from '@/common/session'

/** Seconds in the foreground that complete the daily online task. */
const TARGET_SECONDS = 60

const Day = record({ year: number, month: number, day: number })

/** Returns a stored day as a number for comparisons. A missing day is the earliest. */
function dayNumber(moment: unknown): number {
  const { year, month, day } = read(Day, moment) ?? Day.none()
  return year * 10_000 + month * 100 + day
}

const storedSeconds = () => read(number, storage.get('onlinetime')) ?? 0

let timer: ReturnType<typeof setInterval> | undefined

/** The user's points tasks, and the app's time in the foreground today. */
export const useUsertask = defineStore('usertask', {
  state: () => ({ tasklist: [] as PointsTaskRecord[], seconds: 0 }),
  actions: {
    task_online() {
      clearInterval(timer)
      timer = undefined
      this.seconds = 0
      let storedTime = storedSeconds()
      if (storedTime >= TARGET_SECONDS && dayNumber(timeToday()) > dayNumber(storage.get('onlinetaskTime'))) {
        storedTime = 0
        storage.set('onlinetime', 0)
      }
      if (storedTime >= TARGET_SECONDS) return
      timer = setInterval(() => {
        this.seconds += 1
        if (storedTime + this.seconds >= TARGET_SECONDS) this.task_onlineDown()
      }, 1000)
    },

    task_onlineDown() {
      if (!timer) return
      clearInterval(timer)
      timer = undefined
      const total = storedSeconds() + this.seconds
      storage.set('onlinetime', total)
      if (total >= TARGET_SECONDS) storage.set('onlinetaskTime', timeToday())
    },

    /** Loads the accepted tasks. Type 1 then starts the task that the user has chosen. */
    async getlist(type: 0 | 1) {
      this.tasklist = await withinSession(getTaskRecords())
      if (type === 1) events.emit('tocomplete')
    },

    async taskcomplete({ id, task_code, browsetime }: { id: number; task_code: string; browsetime: number }) {
      const record = this.tasklist.find(({ task_id }) => task_id === id)
      if (!record) return
      await completeTask({ task_id: record.id, task_code, browsetime })
      void this.getlist(0)
      if (task_code === 'share') events.emit('updateintegrallist')
      else toast('任务完成')
    },
  },
})

// The time in the foreground is counted for the phone, not for the user.
registerUserData({ end: () => (useUsertask().tasklist = []) })
