const SECRET =
  /password|pwd|captcha|code$|id_?card|id_?number|^image|token|secret|signature|loginData|keydetails|^otherkey/i

/** Returns a copy for the log, with secrets replaced on every level. */
export function masked(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(masked)
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [
      key,
      SECRET.test(key) && typeof inner !== 'number' && inner ? '***' : masked(inner),
    ]),
  )
}
