/**
 * Switches something on or off that the server can only turn over. It may have been so already: by another
 * window, or by a call whose answer was lost.
 */
export async function turnTo<T>(wanted: boolean, turn: () => Promise<T>): Promise<T> {
  const now = await turn()
  return Boolean(now) === wanted ? now : turn()
}
