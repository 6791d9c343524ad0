import { $api } from '@/common/request/request'
import type { JobApplication, JobApplicationAnswer, JobCatalogueEntry, StoredJobApplication } from '@/types/jobs'

/** Work for the platform as a sitter, groomer, trainer, vet or cleaner. */

export const getJobs = async () =>
  (await $api.get<{ data: JobCatalogueEntry[] }>({ url: '/v1/rededa.job/index', shape: 'page', data: { page: 1 } }))
    .data

export const getJobApplication = (jobid: number) =>
  $api.get<StoredJobApplication>({
    url: '/v1/rededa.jiedanrenguanli/detail',
    shape: [],
    data: { jobid },
  })

/** Sends a new application, or with an id the correction of a rejected one. */
export const sendJobApplication = (application: JobApplication) =>
  $api.post<JobApplicationAnswer>({
    url: `/v1/rededa.jiedanrenguanli/${application.id === undefined ? 'register' : 'edit'}`,
    data: { ...application },
  })

/** A link that opens the sitters' mini program at a page. */
export const getSitterProgramLink = (path = '/pages/index') =>
  $api.post<string>({
    url: '/v1/rededa.courier.wechat.miniprogram.index/generatescheme',
    data: { path, query: '' },
  })
