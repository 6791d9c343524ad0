/** Returns a seeded random number generator, so that generated data is the same at each start. */
export function seededRandom(seed: number) {
  let state = seed * 2654435761
  return (sides: number) => {
    state = (Math.imul(state ^ (state >>> 15), 2246822519) + 0x9e3779b9) | 0
    return ((state ^ (state >>> 13)) >>> 0) % sides
  }
}
