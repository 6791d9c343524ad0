/*
 * Keeps job applications in one shared list and derives the rest from it: a user's state for each
 * job and, from these states, whether the user takes orders. Without an account, the answers are
 * zeros and false.
 */
import { jobTitles } from '../../src/models/jobs'
import type { SitterJob } from '../../src/types/config'
import { JobStatus } from '../../src/types/jobs'
import { state } from '../base/world'
import type { Account } from './account'

export interface JobApplication {
  id: number
  user_id: number
  jobid: number
  jobstatus: JobStatus
  cityid: number
  address: number
  intro: string
  Pro_qualification: string[]
  album: string[]
  exam: number | null
}

/** Applications of users who want to work for the platform. */
export const jobApplications = state((): JobApplication[] => [])

export const applicationFor = (user: Account, jobid: number) =>
  jobApplications().find((application) => application.user_id === user.id && application.jobid === jobid)

/** Returns the state of the user's application for each of the platform's jobs. */
export const jobsOf = (user: Account | undefined): SitterJob[] =>
  Object.keys(jobTitles).map((job) => {
    // Object keys are strings, while `applicationFor` compares ids strictly as numbers.
    const id = Number(job)
    const application = user && applicationFor(user, id)
    // 1 means only that an application exists, whatever its status, so `isOrderTaker` checks both
    // fields.
    return { id, certification: application ? 1 : 0, jobstatus: application?.jobstatus ?? 0 }
  })

export const isOrderTaker = (user: Account | undefined) =>
  jobsOf(user).some(({ certification, jobstatus }) => certification === 1 && jobstatus === JobStatus.Registered)
