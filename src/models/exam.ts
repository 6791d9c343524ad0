import type { AnsweredQuestion } from '@/types/exam'

/**
 * The answers as JSON text, in the order of the questions. Written by hand, because an object would
 * sort its numeric keys.
 */
export function answerRecord(questions: readonly AnsweredQuestion[]): string {
  const answered = questions.filter(({ fldAnswer }) => fldAnswer.trim())
  return `{${answered.map(({ id, fldAnswer }) => `"${id}":${JSON.stringify(fldAnswer)}`).join(',')}}`
}
