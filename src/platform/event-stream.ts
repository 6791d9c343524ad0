import { EventSourceParserStream } from 'eventsource-parser/stream'
import type { HttpResponse, HttpRequest } from './http'

/** The server sent a normal response instead of an event stream. */
export class NoStream extends Error {
  constructor(readonly response: HttpResponse) {
    super(response.errMsg)
  }
}

/**
 * Sends a request whose response is an event stream, and yields the data of each event. `timeout` is the longest pause
 * between two events.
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
