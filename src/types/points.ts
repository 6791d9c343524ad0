/** A points task that the user has received. */
export interface PointsTaskRecord {
  id: number
  /** The task that it belongs to. */
  task_id: number
}

/** What signing in brings: on each of the first seven days in a row, and on every day after them. */
export type SigninScores = Record<'s1' | 's2' | 's3' | 's4' | 's5' | 's6' | 's7' | 'sn', number>

/** How signing in stands, with what the user should know of the points. */
export interface SigninStreak {
  signinscore: SigninScores
  /** The user has signed in today. */
  signin: boolean
  /** Days in a row, with today once it is signed. */
  successions: number
  /** 1: the user is reminded to sign in. */
  issignin: number
  rankNum: number
  /** How many points run out with this month. */
  monthExpireScore: number
}

/** The same with the days of the calendar. */
export interface SigninCalendar extends Pick<SigninStreak, 'signinscore' | 'signin' | 'successions'> {
  /** What the next sign-in brings. */
  score: number
  /** The platform's today. */
  date: string
  /** 1: days that were missed can be made up for, each for `fillupscore` points. */
  isfillup: number
  fillupscore: number
  list: { createtime: number }[]
  user_score: number
}

export interface PointsTask {
  id: number
  name: string
  thumb: string
  /** What it pays. */
  integral: number
  /** How often it can be done on a day, and how often it has been today. */
  maxtime: number
  historyNum: number
  /** 0 to be received, 1 open, 2 done. */
  taskIsComplete: 0 | 1 | 2
  taskIsCompleteText: string
  task_code: string
}

export interface PointsTasks {
  /** What was earned today. */
  integral: number
  daily: PointsTask[]
  basis: PointsTask[]
}

/** What was earned, or spent where it is below 0. */
export interface PointsLogEntry {
  id: number
  memo: string
  score: number
  createtime: number
}

/** Somebody with what they have earned so far. */
export interface PointsRankRow {
  avatar: string
  nickname: string
  score: number
}
