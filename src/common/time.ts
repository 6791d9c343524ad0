import { serverTime } from '@/platform/clock'
import type { CallTimes } from '@/types/private-call'

/** Formats times and durations for pages. */

/**
 * A timestamp in milliseconds, or in seconds if it has ten digits before the decimal point; or a date text of the
 * server. Nothing means now.
 */
type TimeValue = number | string | Date | null | undefined

const SECOND = 1000

// In seconds, like the times in the server's records.
export const MINUTE = 60
export const HOUR = 60 * MINUTE
export const DAY = 24 * HOUR
const MONTH = 30 * DAY
const YEAR = 365 * DAY

const DATE_TEXT = /^(\d{4})[-/.](\d{1,2})(?:[-/.](\d{1,2}))?(?:[ T](\d{1,2}):(\d{1,2})(?::(\d{1,2}))?)?$/

const twoDigits = (value: number) => String(value).padStart(2, '0')

// `new Date` parses "2026-12-25 10:00:00" differently in each browser, and a date without a time as UTC.
function readDate(text: string): Date {
  const parts = DATE_TEXT.exec(text.trim())
  if (!parts) return new Date(text)
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0, second = 0] = parts
    .slice(1)
    .map((part) => (part === undefined ? undefined : Number(part)))
  return new Date(year, month - 1, day, hour, minute, second)
}

function toDate(time: TimeValue): Date {
  if (time === null || time === undefined) return new Date(serverTime())
  if (time instanceof Date) return time
  const text = String(time)
  if (!/^-?\d+(\.\d+)?$/.test(text)) return readDate(text)
  return new Date(/^\d{10}(\.|$)/.test(text) ? Number(text) * SECOND : Number(text))
}

/** Returns the whole seconds since a date. */
const ageOf = (date: Date) => Math.floor((serverTime() - date.getTime()) / SECOND)

export const toTimestamp = (value: TimeValue): number => toDate(value).getTime()

export function timeFormat(time?: TimeValue, format = 'yyyy-mm-dd'): string {
  const date = toDate(time)
  if (Number.isNaN(date.getTime())) return ''
  const parts: Record<string, string> = {
    yyyy: String(date.getFullYear()).padStart(4, '0'),
    mm: twoDigits(date.getMonth() + 1),
    dd: twoDigits(date.getDate()),
    hh: twoDigits(date.getHours()),
    MM: twoDigits(date.getMinutes()),
    ss: twoDigits(date.getSeconds()),
  }
  return format.replace(/yyyy|mm|dd|hh|MM|ss/g, (token) => parts[token] ?? token)
}

const CHINA = 8 * HOUR

/** Formats a timestamp in China's time zone, independent of the phone's and the server's: 2026-12-25 10:00:00. */
export const platformTime = (moment?: number): string =>
  new Date(toTimestamp(moment) + CHINA * SECOND).toISOString().slice(0, 19).replace('T', ' ')

/** Returns the date in China's time zone. */
export const platformDay = (moment?: number): string => platformTime(moment).slice(0, 10)

function withinDay(age: number): string | undefined {
  if (age < 5 * MINUTE) return '刚刚'
  if (age < HOUR) return `${Math.floor(age / MINUTE)}分钟前`
  if (age < DAY) return `${Math.floor(age / HOUR)}小时前`
  return undefined
}

/**
 * Formats a time as "… ago". After a month it returns the date in `format`, or months and years if `format` is false.
 */
export function timeToDate(time?: TimeValue, format: string | false = 'yyyy-mm-dd'): string {
  const date = toDate(time)
  const age = ageOf(date)
  if (Number.isNaN(age)) return ''
  if (age < MONTH) return withinDay(age) ?? `${Math.floor(age / DAY)}天前`
  if (format !== false) return timeFormat(date, format)
  return age < YEAR ? `${Math.floor(age / MONTH)}个月前` : `${Math.floor(age / YEAR)}年前`
}

/** Formats a time as "… ago", with days as the largest unit. */
export function timetoTow(time: TimeValue): string {
  const age = ageOf(toDate(time))
  return Number.isNaN(age) ? '' : (withinDay(age) ?? `${Math.floor(age / DAY)}天前`)
}

/** Formats a pet's age from its date of birth. */
export function timetoage(time: TimeValue): string {
  const age = ageOf(toDate(time))
  if (Number.isNaN(age)) return ''
  if (age < DAY) return (withinDay(age) ?? '').replace(/前$/, '')
  if (age < MONTH) return `${Math.floor(age / DAY)}天`
  return age < YEAR ? `${Math.floor(age / MONTH)}个月` : `${Math.floor(age / YEAR)}岁`
}

/** Formats the time of a chat message. */
export function timeToChat(time?: TimeValue): string {
  const date = toDate(time)
  const age = ageOf(date)
  if (age < DAY) return timeFormat(date, 'hh:MM')
  if (age >= 7 * DAY) return timeFormat(date, 'mm-dd hh:MM')
  const days = new Date(serverTime()).getDate() - date.getDate()
  const day = days === 1 ? '昨天 ' : days === 2 ? '前天 ' : `星期${'日一二三四五六'.charAt(date.getDay())}`
  return timeFormat(date, `${day}hh:MM`)
}

/** Formats the day of a post: 今天, 昨天 or the date. */
export function dayLabel(time: TimeValue): string {
  const today = new Date(serverTime())
  const yesterday = new Date(today.getFullYear(), today.getMonth(), today.getDate() - 1)
  const day = timeFormat(time)
  if (day === timeFormat(today)) return '今天'
  return day === timeFormat(yesterday) ? '昨天' : day
}

/** Returns the parts of the current time, each with at least two digits. */
export function timeToday() {
  const now = new Date(serverTime())
  const part = (value: number) => (value < 10 ? twoDigits(value) : value)
  return {
    time: timeFormat(now, 'yyyy-mm-dd hh:MM:ss'),
    timestamp: now.getTime(),
    year: now.getFullYear(),
    month: part(now.getMonth() + 1),
    day: part(now.getDate()),
    hour: part(now.getHours()),
    minute: part(now.getMinutes()),
    seconds: part(now.getSeconds()),
  }
}

/** Formats the time left until a timestamp in seconds. Empty for less than a minute. */
export function timeLeftText(until: number, now = serverTime()): string {
  const minutes = Math.floor((until - now / SECOND) / MINUTE)
  if (minutes <= 0) return ''
  const hours = Math.floor(minutes / 60)
  const days = Math.floor(hours / 24)
  return `还剩${days ? `${days}天` : ''}${hours ? `${hours % 24}小时` : ''}${minutes % 60}分`
}

/** Formats how long somebody has kept pets, from the year in which they began. */
export function topetTime(year: number | string): string {
  const years = new Date(serverTime()).getFullYear() - Number(year)
  return years > 0 ? `${years}年` : '1年以内'
}

function durationParts(seconds: number) {
  const whole = Math.max(0, seconds || 0)
  return { hours: Math.floor(whole / HOUR), minutes: Math.floor(whole / MINUTE) % 60, seconds: whole % 60 }
}

const wholeSeconds = (milliseconds: number | string) => Math.floor(Number(milliseconds) / SECOND)

/** Formats the length of a call or a video: 0:07, 03:07, 1:05:09. */
export function formatSeconds(value: number | string): string {
  const { hours, minutes, seconds } = durationParts(Math.round(Number(value)))
  if (!hours && !minutes) return `0:${twoDigits(seconds)}`
  return `${hours ? `${hours}:` : ''}${twoDigits(minutes)}:${twoDigits(seconds)}`
}

/** Formats a duration in minutes and seconds for players and recorders: 00:07, 63:07. */
export const clockText = (seconds: number) =>
  [seconds / 60, seconds % 60].map((part) => twoDigits(Math.floor(part))).join(':')

/** Formats the rest of a countdown: 01:00:00. The hours may exceed 24. */
export function formattimes(milliseconds: number | string): string {
  const { hours, minutes, seconds } = durationParts(wholeSeconds(milliseconds))
  return [hours, minutes, seconds].map(twoDigits).join(':')
}

/** Formats the rest of a countdown in words: 1天1时0分. */
export function formatDay(milliseconds: number | string): string {
  const { hours, minutes, seconds } = durationParts(wholeSeconds(milliseconds))
  if (!hours) return minutes ? `${minutes}分${seconds}秒` : `${seconds}秒`
  return hours > 24 ? `${Math.floor(hours / 24)}天${hours % 24}时${minutes}分` : `${hours}时${minutes}分`
}

/** Returns how long a call rang and how long it lasted. */
export function getseconds(call: CallTimes) {
  // An unanswered call lacks a time and has no length.
  const between = (from: string, to: string) => Math.max(0, (toTimestamp(to) - toTimestamp(from)) / SECOND || 0)
  const alertseconds = between(call.fwdAlertingTime, call.fwdAnswerTime)
  const callseconds = between(call.fwdAnswerTime, call.callEndTime)
  return {
    alertseconds,
    callseconds,
    alerttime: formatSeconds(alertseconds),
    calltime: formatSeconds(callseconds),
  }
}
