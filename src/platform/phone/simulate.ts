export interface ServiceRequest<Answer> {
  /** The simulated service, for example "微信支付". */
  service: string
  /** The app's request in plain words. The first line is the heading. */
  lines: string[]
  /** The buttons' texts with the result of each. Closing the sheet counts as the last one. */
  outcomes: Record<string, Answer>
}

let lastAnswer: Promise<unknown> = Promise.resolve()

/**
 * Simulates what a browser lacks: another company's app, or a part of the phone. A sheet shows the request, and the
 * user chooses its outcome. Requests open one after the other.
 */
export function simulateService<Answer>(request: ServiceRequest<Answer>): Promise<Answer> {
  const answer = lastAnswer.then(async () => {
    const { openServiceSheet } = await import('./service-sheet')
    return openServiceSheet(request)
  })
  lastAnswer = answer.catch(() => undefined)
  return answer
}
