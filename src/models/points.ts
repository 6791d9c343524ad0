import type { Signin } from '@/types/points'

/** The first week in a row, with the day that waits to be signed. */
export const streakDays = ({ signinscore, signin, successions }: Signin) =>
  Object.entries(signinscore)
    .map(([key, score]) => ({ day: Number(key.slice(1)), score }))
    .filter(({ day }) => day)
    .map(({ day, score }) => ({
      day,
      score,
      state: day <= successions ? 'signed' : day === successions + 1 && !signin ? 'today' : 'coming',
    }))
