import { boolean, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A points task that the user has accepted. */
export const PointsTaskRecord = record({
  id: needed(number),
  /** Id of the `PointsTask`. */
  task_id: needed(number),
})
export interface PointsTaskRecord extends Read<typeof PointsTaskRecord> {}

/** Points for each daily sign-in: on the first seven consecutive days (`s1` to `s7`), and on every later day (`sn`). */
const SigninScores = record({
  s1: number,
  s2: number,
  s3: number,
  s4: number,
  s5: number,
  s6: number,
  s7: number,
  sn: number,
})
export interface SigninScores extends Read<typeof SigninScores> {}

const Signin = record({
  signinscore: needed(SigninScores),
  /** Whether the user has signed in today. */
  signin: boolean,
  /** Number of consecutive days. Includes today if the user has signed in. */
  successions: number,
})
export interface Signin extends Read<typeof Signin> {}

/** The state of the daily sign-in, with information about the user's points. */
export const SigninStreak = record({
  ...Signin.fields,
  /** 1 if the user gets reminders to sign in. */
  issignin: flag,
  rankNum: number,
  /** Number of points that expire at the end of this month. */
  monthExpireScore: number,
})
export interface SigninStreak extends Read<typeof SigninStreak> {}

/** The state of the daily sign-in, with the days of all sign-ins for the calendar. */
export const SigninCalendar = record({
  ...Signin.fields,
  /** Points for the next sign-in. */
  score: number,
  /** Today's date in the platform's time zone. */
  date: needed(text),
  /** 1 if the user can make up for missed days, for `fillupscore` points each. */
  isfillup: flag,
  fillupscore: number,
  list: list(record({ createtime: needed(number) })),
  user_score: number,
})
export interface SigninCalendar extends Read<typeof SigninCalendar> {}

/** The state of a task. The user has to accept an `Offered` task first. */
export const TaskState = { Offered: 0, Open: 1, Done: 2 } as const
export type TaskState = (typeof TaskState)[keyof typeof TaskState]

export const PointsTask = record({
  id: needed(number),
  name: text,
  thumb: text,
  /** Points for the task. */
  integral: number,
  /** How often a daily task can be done, and how often the user has done it. */
  maxtime: number,
  historyNum: number,
  taskIsComplete: number as Reader<TaskState>,
  taskIsCompleteText: text,
  task_code: text,
})
export interface PointsTask extends Read<typeof PointsTask> {}

export const PointsTasks = record({
  /** Points earned today. */
  integral: number,
  daily: list(PointsTask),
  basis: list(PointsTask),
})
export interface PointsTasks extends Read<typeof PointsTasks> {}

/** Points that the user has earned, or spent if `score` is negative. */
export const PointsLogEntry = record({
  id: optional(number),
  memo: text,
  score: number,
  createtime: number,
})
export interface PointsLogEntry extends Read<typeof PointsLogEntry> {}

/** A user with their earned points. */
export const PointsRankRow = record({ avatar: text, nickname: text, score: number })
export interface PointsRankRow extends Read<typeof PointsRankRow> {}
