import { timeFormat } from '../../src/common/time'

/** Whether the text is a day of the calendar, such as 2026-02-28. */
export const isDay = (text: string) => /^\d{4}-\d{2}-\d{2}$/.test(text) && timeFormat(text) === text
