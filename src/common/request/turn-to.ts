/**
 * Brings what the server only turns over to where the user wants it. It may have been there already: by another
 * window, or by a call whose answer was lost.
 */
export async function turnTo<T>(wanted: boolean, turn: () => Promise<T>): Promise<T> {
  const now = await turn()
  return Boolean(now) === wanted ? now : turn()
}
