/**
 * Switches something on or off where the server only has a toggle. Toggles again if the state was already the wanted
 * one, because of another window or a lost response.
 */
export async function setToggle<T>(wanted: boolean, turn: () => Promise<T>): Promise<T> {
  const now = await turn()
  return Boolean(now) === wanted ? now : turn()
}
