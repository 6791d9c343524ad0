import { $api } from '@/common/request/request'
import { list, orEmpty, record, text } from '@/types/reader'

/** Id of the company that operates the platform. */
const OPERATOR = 5

export const getLicences = async () =>
  (
    await $api.get({
      url: '/v1.rededa.operationaltools.company/detail',
      reads: orEmpty(record({ businesslicense: list(text) })),
      data: { id: OPERATOR },
    })
  ).businesslicense
