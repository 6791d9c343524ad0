/*
 * Runs the foreground counter on a fake clock and checks the seconds that end up in storage.
 * `task_online` starts an interval and `task_onlineDown` saves its total, so the tests call both
 * before they read it. The interval lives outside Pinia, so a fresh Pinia alone wouldn't stop it.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { endSession } from '@/common/session'
import { storage } from '@/platform/storage'
import { useUsertask } from './usertask'

const start = (date: string) => vi.setSystemTime(new Date(date))
const wait = (seconds: number) => vi.advanceTimersByTime(seconds * 1000)
const onlineTime = () => storage.get<number>('onlinetime')

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  setActivePinia(createPinia())
  start('2026-12-31T10:00:00')
})

describe('the online time of the day', () => {
  it('adds up and stops at its target', () => {
    const task = useUsertask()
    task.task_online()
    wait(25)
    task.task_onlineDown()
    expect(onlineTime()).toBe(25)

    task.task_online()
    // With 25 seconds stored, the counter saves and stops itself after 35 more.
    wait(300)
    task.task_onlineDown()
    expect(onlineTime()).toBe(60)
    expect(storage.get('onlinetaskTime')).toMatchObject({ year: 2026, month: 12, day: 31 })
  })

  it('continues after a logout', () => {
    const task = useUsertask()
    task.task_online()
    wait(20)
    // The interval keeps running here, so 20 and 10 seconds form one total.
    endSession()
    wait(10)
    task.task_onlineDown()
    expect(onlineTime()).toBe(30)
  })

  it('counts once if the app becomes active twice', () => {
    const task = useUsertask()
    task.task_online()
    task.task_online()
    wait(10)
    task.task_onlineDown()
    expect(onlineTime()).toBe(10)
  })

  it.each([
    ['the same day', '2026-12-31T23:00:00', 60],
    ['the next day, also of a new year', '2027-01-01T00:01:00', 5],
  ])('starts again only on a later day: %s', (_, later, total) => {
    const task = useUsertask()
    task.task_online()
    wait(60)
    start(later)
    // Days compare as numbers: 20270101 exceeds 20261231 and resets the total, while the same day
    // starts no interval.
    task.task_online()
    wait(5)
    task.task_onlineDown()
    expect(onlineTime()).toBe(total)
  })
})
