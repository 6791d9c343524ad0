import { EventSourceParserStream } from 'eventsource-parser/stream'
import type { HttpAnswer, HttpRequest } from './http'

/** The server has sent a whole answer where events were expected. */
export class NoStream extends Error {
  constructor(readonly answer: HttpAnswer) {
    super(answer.errMsg)
  }
}

/**
 * Sends a request that the server answers by events, one after the other; hands over the data of each. `timeout` is
 * the longest silence.
 */
export async function* eventStream({ url, timeout, ...init }: HttpRequest): AsyncGenerator<string> {
  const silence = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const restartTimer = () => {
    clearTimeout(timer)
    timer = setTimeout(() => silence.abort(), timeout)
  }
  restartTimer()
  try {
    const response = await fetch(url, { ...init, signal: silence.signal })
    if (!response.body || !response.headers.get('content-type')?.startsWith('text/event-stream')) {
      const data: unknown = await response.json().catch(() => undefined)
      throw new NoStream({ statusCode: response.status, data, errMsg: 'request:ok' })
    }
    const events = response.body.pipeThrough(new TextDecoderStream()).pipeThrough(new EventSourceParserStream())
    const reader = events.getReader()
    for (;;) {
      const { value, done } = await reader.read()
      if (done) return
      restartTimer()
      yield value.data
    }
  } finally {
    clearTimeout(timer)
    silence.abort()
  }
}
