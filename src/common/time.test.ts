/*
 * Checks how times and durations are parsed and turned into Chinese texts. The clock is frozen
 * before each test, so every relative text can be worked out by hand from that moment. Most cases
 * sit on or next to a limit where the wording changes.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import {
  DAY,
  dayLabel,
  formatDay,
  formatSeconds,
  formattimes,
  getseconds,
  HOUR,
  platformTime,
  timeFormat,
  timeToChat,
  timeToDate,
  timetoage,
  timetoTow,
  topetTime,
  toTimestamp,
} from './time'

beforeEach(() => {
  vi.useFakeTimers()
  // Months count from zero, so this is noon on 20 March 2026, local time.
  vi.setSystemTime(new Date(2026, 2, 20, 12, 0, 0))
})
afterEach(() => vi.useRealTimers())

const ago = (seconds: number) => Date.now() - seconds * 1000

test('a date text is parsed as local time', () => {
  expect(toTimestamp('2026-12-25 10:00:00')).toBe(new Date(2026, 11, 25, 10).getTime())
  expect(toTimestamp('2026-12-25')).toBe(new Date(2026, 11, 25).getTime())
  // A text with a zone doesn't fit the date pattern and goes to the Date constructor, which
  // respects the Z.
  expect(toTimestamp('2026-12-25T10:00:00Z')).toBe(Date.UTC(2026, 11, 25, 10))
})

test('a timestamp of ten digits is in seconds', () => {
  // 299 seconds is the last age below five minutes. One second more makes 300, which reads as 5
  // minutes.
  const seconds = Math.floor(ago(299) / 1000)
  expect(timeToDate(seconds)).toBe('刚刚')
  expect(timeToDate(String(seconds - 1))).toBe('5分钟前')
  expect(timeFormat(seconds * 1000, 'yyyy-mm-dd hh:MM:ss')).toBe('2026-03-20 11:55:01')
  // Only the digits before the decimal point are counted, so this still means seconds.
  expect(timeFormat(seconds + 0.25, 'yyyy-mm-dd hh:MM:ss')).toBe('2026-03-20 11:55:01')
  expect(platformTime(seconds * 1000)).toBe(platformTime(seconds))
})

// Each row gives an age and its three texts. 40 days hold one full month of 30 days, while
// timetoTow goes on counting days.
describe.each([
  [60, '刚刚', '刚刚', '刚刚'],
  [HOUR, '1小时前', '1小时', '1小时前'],
  [DAY, '1天前', '1天', '1天前'],
  [40 * DAY, '1个月前', '1个月', '40天前'],
  [365 * DAY, '1年前', '1岁', '365天前'],
])('%i seconds ago', (seconds, relative, age, days) => {
  test('is shown as a relative time, as an age and in days', () => {
    expect(timeToDate(ago(seconds), false)).toBe(relative)
    expect(timetoage(ago(seconds))).toBe(age)
    expect(timetoTow(ago(seconds))).toBe(days)
  })
})

test('a time of more than a month ago is shown as a date', () => {
  expect(timeToDate(ago(40 * DAY))).toBe('2026-02-08')
})

// The first time is an hour ahead of the clock. Its negative age is below a day, so only the hour
// is shown. The last is seven days and an hour old, just past the limit for weekdays.
test.each([
  ['2026-03-20 13:00:00', '13:00'],
  ['2026-03-19 11:00:00', '昨天 11:00'],
  ['2026-03-18 11:00:00', '前天 11:00'],
  ['2026-03-16 11:00:00', '星期一11:00'],
  ['2026-03-13 11:00:00', '03-13 11:00'],
])('a chat message of %s is marked %s', (time, text) => expect(timeToChat(time)).toBe(text))

// Calendar days count here, not spans of 24 hours: 23:59 is only about twelve hours ago and yet
// yesterday.
test.each([
  [new Date(2026, 2, 20, 0, 1).getTime() / 1000, '今天'],
  [new Date(2026, 2, 20, 0, 1).getTime(), '今天'],
  [new Date(2026, 2, 19, 23, 59).getTime(), '昨天'],
  [new Date(2026, 1, 20, 12).getTime(), '2026-02-20'],
])('a post of %i is marked %s', (time, text) => expect(dayLabel(time)).toBe(text))

// 30 hours before noon on 1 April is 06:00 on 31 March. The days of the month differ by 1 - 31 =
// -30, which is neither 1 nor 2, so the weekday is used.
test('a chat message from the end of last month shows its weekday', () => {
  vi.setSystemTime(new Date(2026, 3, 1, 12))
  expect(timeToChat(ago(30 * HOUR))).toBe('星期二06:00')
})

// Days appear only above 24 full hours, so exactly 24 stay hours and 25 become 1天1时. 59.6 seconds
// are rounded to 60 before they are split, which gives 01:00.
test.each([
  [formatDay, 59_000, '59秒'],
  [formatDay, 61_000, '1分1秒'],
  [formatDay, 86_400_000, '24时0分'],
  [formatDay, 90_000_000, '1天1时0分'],
  [formattimes, 5000, '00:00:05'],
  [formattimes, 3_600_000, '01:00:00'],
  [formattimes, 360_000_000, '100:00:00'],
  [formattimes, -1, '00:00:00'],
  [formatSeconds, 0, '0:00'],
  [formatSeconds, 7, '0:07'],
  [formatSeconds, 59.6, '01:00'],
  [formatSeconds, 187, '03:07'],
  [formatSeconds, 750, '12:30'],
  [formatSeconds, 3909, '1:05:09'],
])('%o of %i is %s', (format, value, text) => expect(format(value)).toBe(text))

test('a call has a ringing time and a length, which is 0 if nobody answered', () => {
  const call = { fwdAlertingTime: '2026-03-20 10:00:00', fwdAnswerTime: '2026-03-20 10:00:09' }
  expect(getseconds({ ...call, callEndTime: '2026-03-20 10:03:16' })).toEqual({
    alertseconds: 9,
    callseconds: 187,
    alerttime: '0:09',
    calltime: '03:07',
  })
  // An empty answer time parses to NaN, which must end up as 0 and not reach the text.
  expect(getseconds({ ...call, fwdAnswerTime: '', callEndTime: '2026-03-20 10:03:16' }).calltime).toBe('0:00')
})

test('the first year with pets is shown as less than a year', () => {
  expect([topetTime(2026), topetTime(2021)]).toEqual(['1年以内', '5年'])
})
