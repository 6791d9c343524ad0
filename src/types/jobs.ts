import { needed, number, optional, record, text, type Optional, type Read } from './reader'

/** The status of a job application. */
export const JobStatus = { Registered: 0, Rejected: 1, InReview: 2 } as const
export type JobStatus = (typeof JobStatus)[keyof typeof JobStatus]

/** A job that the platform offers. */
export const JobCatalogueEntry = record({
  id: needed(number),
  title: text,
  thumb: text,
  /** A one-line summary of the job. */
  tags: text,
  desc: text,
  /** 1 if applicants have to take an exam. */
  isexam: number,
})
export interface JobCatalogueEntry extends Read<typeof JobCatalogueEntry> {}

/** A user's application for a job. */
export interface JobApplication {
  /** Id of the existing application, if the user corrects one. */
  id?: number
  cityid: number | string
  /** Id of the service address. */
  address: number | string
  jobid: number
  intro: string
  /** Picture addresses joined by ",", like `album`. */
  Pro_qualification: string
  album: string
  /** Score in the exam for this job. */
  exam?: number
}

/** The exam's score. `null` counts as 0, because the exam is still to be taken. Jobs without an exam have no score. */
const score: Optional<number> = {
  read: (value) => (value === undefined ? undefined : (number.read(value) ?? 0)),
  none: () => undefined,
  isOptional: true,
}

/** An existing application that the user can correct. */
export const StoredJobApplication = record({ id: needed(number), exam: score })
export interface StoredJobApplication extends Read<typeof StoredJobApplication> {}

/** The application form exposes this to the exam. */
export interface ScoreReceiver {
  questionSubmit: (score: number) => Promise<void>
}

export const JobApplicationAnswer = record({
  msg: text,
  /** 0 if the application was accepted. */
  status: optional(number),
})
export interface JobApplicationAnswer extends Read<typeof JobApplicationAnswer> {}
