import { boolean, flag, list, needed, number, optional, record, text, type Read, type Reader } from './reader'

/** A points task that the user has received. */
export const PointsTaskRecord = record({
  id: needed(number),
  /** The task that it belongs to. */
  task_id: needed(number),
})
export interface PointsTaskRecord extends Read<typeof PointsTaskRecord> {}

/** What signing in brings: on each of the first seven days in a row, and on every day after them. */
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
  /** The user has signed in today. */
  signin: boolean,
  /** Days in a row, with today once it is signed. */
  successions: number,
})
export interface Signin extends Read<typeof Signin> {}

/** How signing in stands, with what the user should know of the points. */
export const SigninStreak = record({
  ...Signin.fields,
  /** 1: the user is reminded to sign in. */
  issignin: flag,
  rankNum: number,
  /** How many points run out with this month. */
  monthExpireScore: number,
})
export interface SigninStreak extends Read<typeof SigninStreak> {}

/** How signing in stands, with the signed days for the calendar. */
export const SigninCalendar = record({
  ...Signin.fields,
  /** How many points the next sign-in brings. */
  score: number,
  /** Today's date on the platform's clock. */
  date: needed(text),
  /** 1: days that were missed can be made up for, each for `fillupscore` points. */
  isfillup: flag,
  fillupscore: number,
  list: list(record({ createtime: needed(number) })),
  user_score: number,
})
export interface SigninCalendar extends Read<typeof SigninCalendar> {}

/** How far the user has come with a task. `Offered`: it is still to be received. */
export const TaskState = { Offered: 0, Open: 1, Done: 2 } as const
export type TaskState = (typeof TaskState)[keyof typeof TaskState]

export const PointsTask = record({
  id: needed(number),
  name: text,
  thumb: text,
  /** How many points the task brings. */
  integral: number,
  /** How often a daily task can be done, and how often it has been done. */
  maxtime: number,
  historyNum: number,
  taskIsComplete: number as Reader<TaskState>,
  taskIsCompleteText: text,
  task_code: text,
})
export interface PointsTask extends Read<typeof PointsTask> {}

export const PointsTasks = record({
  /** How many points were earned today. */
  integral: number,
  daily: list(PointsTask),
  basis: list(PointsTask),
})
export interface PointsTasks extends Read<typeof PointsTasks> {}

/** Points that were earned, or spent where `score` is below 0. */
export const PointsLogEntry = record({
  id: optional(number),
  memo: text,
  score: number,
  createtime: number,
})
export interface PointsLogEntry extends Read<typeof PointsLogEntry> {}

/** Somebody with what they have earned so far. */
export const PointsRankRow = record({ avatar: text, nickname: text, score: number })
export interface PointsRankRow extends Read<typeof PointsRankRow> {}
