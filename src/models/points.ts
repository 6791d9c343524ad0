import type { Signin } from '@/types/points'

/** Returns the first seven consecutive days with their points and whether the user has signed in. */
export const streakDays = ({ signinscore, signin, successions }: Signin) =>
  Object.entries(signinscore)
    .map(([key, score]) => ({ day: Number(key.slice(1)), score }))
    .filter(({ day }) => day)
    .map(({ day, score }) => ({
      day,
      score,
      state: day <= successions ? 'signed' : day === successions + 1 && !signin ? 'today' : 'coming',
    }))
