import type { HonoRequest } from 'hono'

/** The fields of a form; none of a broken one. */
export const readForm = (request: HonoRequest) =>
  request.parseBody().catch((): Record<string, string | File | undefined> => ({}))
