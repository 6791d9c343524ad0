import { timeFormat } from '../../src/common/time'

/** Records keep moments in seconds, and 0 for none. */

export const DAY = 86_400

export const now = () => Math.floor(Date.now() / 1000)

export const momentText = (seconds = 0) => (seconds ? timeFormat(seconds, 'yyyy-mm-dd hh:MM:ss') : '')

/** Whether the text is a day of the calendar, such as 2026-02-28. */
export const isDay = (text: string) => /^\d{4}-\d{2}-\d{2}$/.test(text) && timeFormat(text) === text
