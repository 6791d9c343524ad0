import { expect, test } from 'vitest'
import type { ServiceScheduleEntry } from '@/types/visit'
import { moveFault, type VisitMoves } from './visit'

const visit = (id: number, servicedate: string, doortime: string): ServiceScheduleEntry => ({
  id,
  servicedate,
  doortime,
  status: 0,
  status_text: '',
})
const [first, second, third] = ['2030-05-01', '2030-05-02', '2030-05-03'] as const
const [morning, noon, evening] = ['08:00-10:00', '12:00-14:00', '18:00-20:00'] as const
const visits = [
  visit(1, first, morning),
  visit(2, first, evening),
  visit(3, second, morning),
  visit(4, second, evening),
]
const moved: VisitMoves = { 1: { servicedate: third, doortime: morning } }

test.each<[id: number, date: string, time: string, moves: VisitMoves, fault: string | undefined]>([
  [1, third, '', {}, '请选择上门时间'],
  [1, third, morning, {}, undefined],
  [1, first, noon, {}, undefined],
  [1, first, morning, {}, '与初始时间相同，无需修改'],
  // Another visit has this time, or was moved to it.
  [1, first, evening, {}, '时间重复，请重新选择'],
  [2, third, morning, moved, '时间重复，请重新选择'],
  [1, third, morning, moved, '时间重复，请重新选择'],
  // The other visit was moved to another time.
  [2, first, morning, moved, undefined],
  [1, first, morning, moved, '与初始时间相同，无需修改'],
  // A full day stays full for other visits, even if a visit was moved away.
  [1, second, noon, {}, '2030-05-02已选择2个时间'],
  [3, first, noon, moved, '2030-05-01已选择2个时间'],
  [2, third, noon, moved, undefined],
])('returns why visit %i can’t be moved to %s %s', (id, servicedate, doortime, moves, fault) => {
  const own = visits.find((visit) => visit.id === id)!
  expect(moveFault(visits, moves, own, { servicedate, doortime })?.[1]).toBe(fault)
})
