import { $api } from '@/common/request/request'
import { ExamQuestion, ExamResult } from '@/types/exam'
import { list, text } from '@/types/reader'

/** The exams of the platform: the server asks, marks and keeps the answer sheets. */

interface AnswerSheet {
  id: string
  /** The answers as JSON text. */
  data: string
  /** When the exam was opened, in whole seconds. */
  starttime: number
  type: string
}

export const getExamQuestions = (id: string) =>
  $api.get({ url: '/qts/Common/qtsBegin', reads: list(ExamQuestion), data: { id } })

/** Answers a short text to show the candidate. */
export const sendAnswers = (sheet: AnswerSheet) =>
  $api.get({ url: '/qts/Common/qtsResult', reads: text, orMessage: true, data: { ...sheet } })

/** The latest answer sheet, unless one is named. */
export const getExamResult = (id: string, answer_id: string) =>
  $api.get({ url: '/qts/Common/resultData', reads: ExamResult, data: { id, answer_id, type: 1 } })
