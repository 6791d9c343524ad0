/*
 * Lets users apply to transport pets, and simulates the review of their applications. Adding and
 * editing both validate the form and then start a review, which settles the status after a delay.
 * Each application is one shared object in the list: the delayed callback changes it in place, and
 * the detail route shows the result. Edits are refused during a review, so reviews of one
 * application don't overlap.
 */
import { $validate } from '../../src/common/validate'
import { JobStatus } from '../../src/types/jobs'
import type { CarrierApplication, VehicleModel } from '../../src/types/carrier'
import { nextId, ownRecord, refuse } from '../base/call'
import { ownPictures } from '../base/uploads'
import { later, state } from '../base/world'
import type { Account } from '../records/account'
import type { Call, Routes } from '../records/call'
import { checkWorkAddress } from '../records/work-address'

/** Applications of carriers who want to transport pets, with or without a licensed business. */

const REVIEW_SECONDS = 15

interface Application extends CarrierApplication {
  user_id: number
}

const applications = state((): Application[] => [])

/**
 * Ids follow from the position, from 1 to 6. Applications store these ids, so inserting or
 * reordering titles would change what the stored ones refer to. Append new models at the end.
 */
const models: VehicleModel[] = ['小型轿车', 'SUV', '7座商务车', '小型面包车', '中型厢式货车', '恒温宠物专车'].map(
  (title, at) => ({ id: at + 1, title }),
)

const applicationOf = (user: Account) => applications().find(({ user_id }) => user_id === user.id)

/**
 * Returns a complete set of fields or refuses, and changes nothing itself, so callers can store
 * the result without checking it again.
 */
function readApplication({ input, user }: Call) {
  const pictures = ownPictures(user, input.list('vehiclelicense'))
  if (!pictures.length) refuse('请上传行驶证')
  const model = input.number('modelsid')
  // A model of 0 means that none was chosen. It skips this check and is stored as undefined.
  if (model && !models.some(({ id }) => id === model)) refuse('车型不存在')
  return {
    name: input.text('name') || refuse('请填写名称'),
    mobile: $validate.isPhone(input.text('mobile')) ? input.text('mobile') : refuse('手机号格式错误'),
    addressid: checkWorkAddress(user, input.number('addressid')),
    eaddressid: checkWorkAddress(user, input.number('eaddressid')),
    vehiclelicense: pictures.join(','),
    modelsid: model || undefined,
  }
}

/** Reviews an application as the staff, who refuse a name that contains 驳回, so that refusals can be tried out. */
function review(application: Application) {
  // Needed for edits, where the status is still the result of the previous review.
  application.status = JobStatus.InReview
  later(REVIEW_SECONDS, () => {
    application.status = application.name.includes('驳回') ? JobStatus.Rejected : JobStatus.Registered
  })
}

export const routes: Routes = {
  'GET /v1/rededa/pet/carmodels/index': () => ({ data: models }),

  'GET /v1/rededa/pet/business/detail': ({ user }): CarrierApplication | undefined => {
    const application = applicationOf(user)
    if (!application) return undefined
    const { user_id: _, ...fields } = application
    return fields
  },

  'POST /v1/rededa/pet/business/add': (call) => {
    // Keeps each user to one application, which is why applicationOf can return the first match.
    if (applicationOf(call.user)) refuse('您已提交过申请，请勿重复提交')
    const application = {
      id: nextId(),
      user_id: call.user.id,
      status: JobStatus.InReview,
      ...readApplication(call),
    }
    applications().push(application)
    review(application)
  },

  'POST /v1/rededa/pet/business/edit': (call) => {
    const application = ownRecord(applications(), call.input.number('id'), call.user)
    if (application.status === JobStatus.InReview) refuse('申请正在审核中，暂时不能修改')
    // The form is read before the assignment starts, so a refusal leaves the stored application as
    // it was. Its id and owner survive because readApplication returns neither.
    review(Object.assign(application, readApplication(call)))
  },
}
