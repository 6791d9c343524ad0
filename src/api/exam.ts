import { $api } from '@/common/request/request'
import { ExamQuestion, ExamResult } from '@/types/exam'
import { list, text } from '@/types/reader'

/** The platform's exams. The server marks and stores the answer sheets. */

interface AnswerSheet {
  id: string
  /** The answers as JSON. */
  data: string
  /** When the user opened the exam, in whole seconds. */
  starttime: number
  type: string
}

export const getExamQuestions = (id: string) =>
  $api.get({ url: '/qts/Common/qtsBegin', reads: list(ExamQuestion), data: { id } })

/** Submits the answers. Returns a short message for the candidate. */
export const sendAnswers = (sheet: AnswerSheet) =>
  $api.get({ url: '/qts/Common/qtsResult', reads: text, orMessage: true, data: { ...sheet } })

/** Returns the result of the answer sheet `answer_id`, or of the latest one if it is empty. */
export const getExamResult = (id: string, answer_id: string) =>
  $api.get({ url: '/qts/Common/resultData', reads: ExamResult, data: { id, answer_id, type: 1 } })
