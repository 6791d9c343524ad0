import { modal, toast, type ModalOptions } from '@/platform/ui'

interface Question extends ModalOptions {
  /** What a refusal is answered with. */
  cancelled?: string
}

/**
 * Asks the user to agree to terms that may change while the question stands: then it comes again, so that what was
 * agreed to is what is sent. `read` gives the questions as things are now, or nothing when there is none any more.
 */
export async function agreeOn(read: () => Promise<Question[] | undefined>): Promise<boolean> {
  let agreed: string | undefined
  for (;;) {
    const questions = await read()
    if (!questions) return false
    const terms = JSON.stringify(questions)
    if (terms === agreed) return true
    for (const { cancelled, ...question } of questions) {
      const isSure = await modal(question)
      if (isSure === false) void toast(cancelled)
      if (!isSure) return false
    }
    agreed = terms
  }
}
