import type { AnsweredQuestion } from '@/types/exam'

/**
 * Returns the answers as JSON in the order of the questions. It isn't created from an object, because objects sort
 * numeric keys.
 */
export function answerRecord(questions: readonly AnsweredQuestion[]): string {
  const answered = questions.filter(({ fldAnswer }) => fldAnswer.trim())
  return `{${answered.map(({ id, fldAnswer }) => `"${id}":${JSON.stringify(fldAnswer)}`).join(',')}}`
}
