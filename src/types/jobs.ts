import { needed, number, optional, record, text, type Optional, type Read } from './reader'

/** How far somebody has come who wants to work for the platform. */
export const JobStatus = { Registered: 0, Rejected: 1, InReview: 2 } as const
export type JobStatus = (typeof JobStatus)[keyof typeof JobStatus]

/** A job on the platform, as it is offered. */
export const JobCatalogueEntry = record({
  id: needed(number),
  title: text,
  thumb: text,
  /** What the job is about, in one line. */
  tags: text,
  desc: text,
  /** 1 when the application needs the exam. */
  isexam: number,
})
export interface JobCatalogueEntry extends Read<typeof JobCatalogueEntry> {}

/** A user's application for a job. */
export interface JobApplication {
  /** Id of the earlier application that this one corrects. */
  id?: number
  cityid: number | string
  /** Id of the service address. */
  address: number | string
  jobid: number
  intro: string
  /** Picture addresses joined by ",", like `album`. */
  Pro_qualification: string
  album: string
  /** Score of the exam that was taken for it. */
  exam?: number
}

/** The exam's score. Null counts as 0: the exam is still to be taken. A job without an exam has no score. */
const score: Optional<number> = {
  read: (value) => (value === undefined ? undefined : (number.read(value) ?? 0)),
  none: () => undefined,
  isOptional: true,
}

/** An earlier application, as the server returns it for correction. */
export const StoredJobApplication = record({ id: needed(number), exam: score })
export interface StoredJobApplication extends Read<typeof StoredJobApplication> {}

/** The application form offers this to the exam. */
export interface ScoreReceiver {
  questionSubmit: (score: number) => Promise<void>
}

export const JobApplicationAnswer = record({
  msg: text,
  /** 0 when the application has passed. */
  status: optional(number),
})
export interface JobApplicationAnswer extends Read<typeof JobApplicationAnswer> {}
