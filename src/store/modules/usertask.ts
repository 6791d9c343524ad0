import { defineStore } from 'pinia'
import { completeTask, getTaskRecords } from '@/api/points'
import { events } from '@/common/events'
import { timeToday } from '@/common/time'
import { storage } from '@/platform/storage'
import { toast } from '@/platform/ui'
import type { PointsTaskRecord } from '@/types/points'
import { number, read, record } from '@/types/reader'
import { registerUserData, withinSession } from '@/common/session'

/** Seconds in the front that the daily online task asks for. */
const TARGET = 60

const Day = record({ year: number, month: number, day: number })

/** A stored day as a number that grows from day to day. Any day is later than none. */
function dayNumber(moment: unknown): number {
  const { year, month, day } = read(Day, moment) ?? Day.none()
  return year * 10_000 + month * 100 + day
}

const storedSeconds = () => read(number, storage.get('onlinetime')) ?? 0

let timer: ReturnType<typeof setInterval> | undefined

/** Points tasks, and the count of today's seconds in the front. */
export const useUsertask = defineStore('usertask', {
  state: () => ({ tasklist: [] as PointsTaskRecord[], seconds: 0 }),
  actions: {
    task_online() {
      clearInterval(timer)
      timer = undefined
      this.seconds = 0
      let storedTime = storedSeconds()
      if (storedTime >= TARGET && dayNumber(timeToday()) > dayNumber(storage.get('onlinetaskTime'))) {
        storedTime = 0
        storage.set('onlinetime', 0)
      }
      if (storedTime >= TARGET) return
      timer = setInterval(() => {
        this.seconds += 1
        if (storedTime + this.seconds >= TARGET) this.task_onlineDown()
      }, 1000)
    },

    task_onlineDown() {
      if (!timer) return
      clearInterval(timer)
      timer = undefined
      const total = storedSeconds() + this.seconds
      storage.set('onlinetime', total)
      if (total >= TARGET) storage.set('onlinetaskTime', timeToday())
    },

    /** Type 1 goes on with the task that the user has just chosen. */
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

// The seconds are the phone's, whoever is logged in.
registerUserData({ end: () => (useUsertask().tasklist = []) })
