import { $api } from '@/common/request/request'
import { paged } from '@/types/common'
import { JobApplicationAnswer, JobCatalogueEntry, StoredJobApplication, type JobApplication } from '@/types/jobs'
import { needed, orDefault, text } from '@/types/reader'

/** Work for the platform as a sitter, groomer, trainer, vet or cleaner. */

export const getJobs = async () =>
  (await $api.get({ url: '/v1/rededa.job/index', reads: paged(JobCatalogueEntry), data: { page: 1 } })).data

export const getJobApplication = (jobid: number) =>
  $api.get({ url: '/v1/rededa.jiedanrenguanli/detail', reads: StoredJobApplication, data: { jobid } })

/** Submits a new application, or corrects a rejected one if there is an id. */
export const sendJobApplication = (application: JobApplication) =>
  $api.post({
    url: `/v1/rededa.jiedanrenguanli/${application.id === undefined ? 'register' : 'edit'}`,
    reads: orDefault(JobApplicationAnswer),
    data: { ...application },
  })

/** Returns a link that opens a page of the sitters' mini program. */
export const getSitterProgramLink = (path = '/pages/index') =>
  $api.post({
    url: '/v1/rededa.courier.wechat.miniprogram.index/generatescheme',
    reads: needed(text),
    data: { path, query: '' },
  })
