/*
 * Serves the catalogue of jobs and takes users' applications for them, refusing a second one for
 * the same job. Registering and editing both read their fields with `readApplication`, which takes
 * the exam score from the server's records and not from the request. Both then hand the stored
 * object to `review`, which sets its `jobstatus` at once or from a timer. The list and the timer
 * must therefore share one object, and a copy would miss the verdict. Only a rejected application
 * can be edited, which starts its review again.
 */
import { LONGEST_TEXT, mostPictures } from '../../src/common/limits'
import { examPaper, jobTitles, PASSING_SCORE } from '../../src/models/jobs'
import {
  JobStatus,
  type JobApplicationAnswer,
  type JobCatalogueEntry,
  type StoredJobApplication,
} from '../../src/types/jobs'
import { nextId, ownRecord, refuse } from '../base/call'
import { ownPictures } from '../base/uploads'
import { later } from '../base/world'
import type { Call, Routes } from '../records/call'
import { examScore } from '../records/exam'
import { applicationFor, jobApplications, type JobApplication } from '../records/jobs'
import { checkWorkAddress } from '../records/work-address'

/** Applications of users who want to work for the platform, and their review by the staff. */

const REVIEW_SECONDS = 15

/**
 * The picture follows from the id, so job 3 shows `personnel_3.png`, and a new job needs a picture
 * named that way.
 */
const job = (id: number, tags: string, isexam: number, desc: string): JobCatalogueEntry => ({
  id,
  title: jobTitles[id] ?? '',
  thumb: `/uploads/image/service/personnel_${id}.png`,
  tags,
  isexam,
  desc,
})

/**
 * Stored applications refer to these ids, so an id must keep its job. An `isexam` of 1 makes
 * `readApplication` insist on a score.
 */
const catalogue = [
  job(
    1,
    '上门喂养 · 遛狗',
    1,
    '在主人外出时上门照顾宠物：喂食换水、清理猫砂、遛狗和陪玩，并用照片和视频向主人汇报。适合有养宠经验、时间灵活、做事细心的您。需要通过岗位考试。',
  ),
  job(
    2,
    '洗澡 · 美容造型',
    1,
    '上门为猫狗洗澡、吹干、修剪指甲和毛发。需要熟悉不同品种的毛发护理，有宠物美容培训或从业证明的优先通过。需要通过岗位考试。',
  ),
  job(
    3,
    '行为纠正 · 服从训练',
    1,
    '帮助主人纠正扑人、乱叫、分离焦虑等行为，教宠物基本服从。坚持正向训练，禁止体罚。有训导证书的优先通过。需要通过岗位考试。',
  ),
  job(
    4,
    '上门问诊 · 健康咨询',
    0,
    '为行动不便或容易紧张的宠物提供上门体检、用药指导和术后护理。需要持有执业兽医证，由平台人工审核资质。',
  ),
  job(
    5,
    '除味 · 宠物家庭清洁',
    0,
    '清洁宠物活动区域，去除毛发和异味，使用对宠物安全的清洁用品。熟悉家政服务即可申请，不需要考试。',
  ),
]

/**
 * Reads the fields that registering and editing have in common. A refusal here comes before
 * anything is stored or changed.
 */
function readApplication({ input, user }: Call) {
  const pictures = (field: string) => ownPictures(user, input.list(field), { most: mostPictures.job })
  const job = catalogue.find(({ id }) => id === input.number('jobid')) ?? refuse('该职业暂未开放')
  // No score becomes null, which is not the same as 0: a score of 0 goes on to the review, while
  // null is refused if the job has an exam.
  const exam = examScore(user, examPaper(job.id)) ?? null
  if (job.isexam && exam === null) refuse('请先完成岗位考试')
  return {
    jobid: job.id,
    cityid: input.number('cityid'),
    address: checkWorkAddress(user, input.number('address')),
    intro: input.text('intro', LONGEST_TEXT) || refuse('请填写个人简介'),
    Pro_qualification: pictures('Pro_qualification'),
    album: pictures('album'),
    exam: job.isexam ? exam : null,
  }
}

/**
 * Reviews an application. Users who have passed the exam are registered at once, all others after some seconds. The
 * staff refuse a failed exam, and texts that contain 驳回, so that refusals can be tried out.
 */
function review(application: JobApplication): JobApplicationAnswer {
  const { exam, intro } = application
  // A score equal to `PASSING_SCORE` passes. A null score, as for job 5, can't fail, so only the
  // text decides there.
  const isRefused = intro.includes('驳回') || (exam !== null && exam < PASSING_SCORE)
  if (exam !== null && !isRefused) {
    application.jobstatus = JobStatus.Registered
    return { msg: '恭喜您，审核已通过', status: JobStatus.Registered }
  }
  // After an edit this replaces `Rejected`, so the application can't be edited again until the
  // timer has run.
  application.jobstatus = JobStatus.InReview
  // The verdict is already fixed when the wait begins; the timer only writes it to the
  // application.
  later(REVIEW_SECONDS, () => {
    application.jobstatus = isRefused ? JobStatus.Rejected : JobStatus.Registered
  })
  return { msg: '提交成功，请等待审核', status: JobStatus.InReview }
}

export const routes: Routes = {
  'GET /v1/rededa.job/index': () => ({ data: catalogue }),

  'GET /v1/rededa.jiedanrenguanli/detail': ({ input, user }): StoredJobApplication => {
    // Null becomes undefined, which JSON leaves out of the answer.
    const { id, exam } = applicationFor(user, input.number('jobid')) ?? refuse('您还没有申请该职业')
    return { id, exam: exam ?? undefined }
  },

  'POST /v1/rededa.jiedanrenguanli/register': (call) => {
    const { input, user } = call
    if (applicationFor(user, input.number('jobid'))) refuse('您已申请过该职业，请勿重复提交')
    const application = {
      id: nextId(),
      user_id: user.id,
      jobstatus: JobStatus.InReview,
      ...readApplication(call),
    }
    // The review changes this very object, also after the answer has been sent, so the list must
    // hold it and not a copy.
    jobApplications().push(application)
    return review(application)
  },

  'POST /v1/rededa.jiedanrenguanli/edit': (call) => {
    const { input, user } = call
    const application = ownRecord(jobApplications(), input.number('id'), user)
    // This also prevents a second timer for an application that is still in review.
    if (application.jobstatus !== JobStatus.Rejected) refuse('只能修改未通过审核的申请')
    // `readApplication` returns a `jobid` too, so without this check an edit could move the
    // application to another job and get around the rule against duplicates.
    if (application.jobid !== input.number('jobid')) refuse('申请的职业不能修改')
    // The fields are read before `Object.assign` runs, so a refused edit leaves the application as
    // it was. Its `id` and `user_id` stay, because `readApplication` returns neither.
    return review(Object.assign(application, readApplication(call)))
  },

  'POST /v1/rededa.courier.wechat.miniprogram.index/generatescheme': ({ input, user }) =>
    `weixin://dl/business/?${new URLSearchParams({ t: `${input.text('path')}:${user.id}` })}`,
}
