import { needed, number, optional, record, text, type Optional, type Read } from './reader'

/** How far somebody has come who wants to work for the platform. */
export const JobStatus = { Registered: 0, Rejected: 1, InReview: 2 } as const
export type JobStatus = (typeof JobStatus)[keyof typeof JobStatus]

/** A job on the platform, as it is offered. */
export const JobCatalogueEntry = record({
  id: needed(number),
  title: text,
  thumb: text,
  /** One line on what it is about. */
  tags: text,
  desc: text,
  /** 1 when the application needs the exam. */
  isexam: number,
})
export interface JobCatalogueEntry extends Read<typeof JobCatalogueEntry> {}

/** What a user sends to take up a job. */
export interface JobApplication {
  /** Only when an earlier application is corrected. */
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

/** Null is 0: the exam is still to be taken. Only where there is none at all it isn't needed. */
const score: Optional<number> = {
  read: (value) => (value === undefined ? undefined : (number.read(value) ?? 0)),
  none: () => undefined,
  isOptional: true,
}

/** What the server keeps of an application for its correction. */
export const StoredJobApplication = record({ id: needed(number), exam: score })
export interface StoredJobApplication extends Read<typeof StoredJobApplication> {}

/** What the form offers to the exam that it asks for. */
export interface ScoreReceiver {
  questionSubmit: (score: number) => Promise<void>
}

export const JobApplicationAnswer = record({
  msg: text,
  /** 0 when the application has passed. */
  status: optional(number),
})
export interface JobApplicationAnswer extends Read<typeof JobApplicationAnswer> {}
