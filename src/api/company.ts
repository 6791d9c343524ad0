import { $api } from '@/common/request/request'

/** The record of the company that runs the platform. */
const OPERATOR = 5

export const getLicences = async () =>
  (
    await $api.get<{ businesslicense: string[] }>({
      url: '/v1.rededa.operationaltools.company/detail',
      shape: ['businesslicense[]'],
      data: { id: OPERATOR },
    })
  ).businesslicense
