/** A job on the platform, as it is offered. */
export interface JobCatalogueEntry {
  id: number
  title: string
  thumb: string
  /** One line on what it is about. */
  tags: string
  desc: string
  /** 1 when the application needs the exam. */
  isexam: number
}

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
  /** Score of the exam, on the request that follows it. */
  exam?: number
}

/** What the server keeps of an application for its correction. */
export interface StoredJobApplication {
  id: number
  exam?: number | null
}

export interface JobApplicationAnswer {
  msg: string
  /** 0 when the application has passed. */
  status: number
}
