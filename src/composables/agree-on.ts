import { modal, type ModalOptions } from '@/platform/ui'

/**
 * Asks the user to agree to terms, and asks again if they have changed by the time of the answer, so that the user has
 * agreed to exactly what is sent. `loadQuestions` returns the questions for the current terms, or nothing to cancel.
 */
export async function agreeOn(loadQuestions: () => Promise<ModalOptions[] | undefined>): Promise<boolean> {
  let agreedTerms: string | undefined
  for (;;) {
    const questions = await loadQuestions()
    if (!questions) return false
    const terms = JSON.stringify(questions)
    if (terms === agreedTerms) return true
    for (const question of questions) if (!(await modal(question))) return false
    agreedTerms = terms
  }
}
