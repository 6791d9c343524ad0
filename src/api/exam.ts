import { $api } from '@/common/request/request'
import type { ExamQuestion, ExamResult } from '@/types/exam'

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
  $api.get<ExamQuestion[]>({ url: '/qts/Common/qtsBegin', shape: 'list', data: { id } })

/** Answers a short text for the candidate. */
export const sendAnswers = (sheet: AnswerSheet) =>
  $api.get<string>({ url: '/qts/Common/qtsResult', data: { ...sheet } })

/** The latest answer sheet, unless one is named. */
export const getExamResult = (id: string, answer_id: string) =>
  $api.get<ExamResult>({
    url: '/qts/Common/resultData',
    shape: ['results', 'qtsdata'],
    data: { id, answer_id, type: 1 },
  })
