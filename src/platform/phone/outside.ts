export interface OutsideRequest<Answer> {
  /** The service that is asked, for example "微信支付". */
  service: string
  /** The app's request in plain words; the first line is the main one. */
  asked: string[]
  /** The texts of its buttons with what each answers. Closing the sheet is the last one. */
  outcomes: Record<string, Answer>
}

let lastAnswer: Promise<unknown> = Promise.resolve()

/**
 * Plays what a browser lacks: another company's app, or a part of the phone itself. The user
 * decides how it ends. Requests come one after the other.
 */
export function playOutside<Answer>(request: OutsideRequest<Answer>): Promise<Answer> {
  const answer = lastAnswer.then(async () => {
    const { askOutside } = await import('./outside-sheet')
    return askOutside(request)
  })
  lastAnswer = answer.catch(() => undefined)
  return answer
}
