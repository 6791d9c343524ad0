import { modal, type ModalOptions } from '@/platform/ui'

/**
 * Asks the user to agree to terms that may change while the question stands: then it comes again, so that what was
 * agreed to is what is sent. `read` gives the questions as things are now, or nothing when there is none any more.
 */
export async function agreeOn(read: () => Promise<ModalOptions[] | undefined>): Promise<boolean> {
  let agreedTerms: string | undefined
  for (;;) {
    const questions = await read()
    if (!questions) return false
    const terms = JSON.stringify(questions)
    if (terms === agreedTerms) return true
    for (const question of questions) if (!(await modal(question))) return false
    agreedTerms = terms
  }
}
