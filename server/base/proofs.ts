import { randomUUID } from 'node:crypto'
import { state } from './world'

/** Keeps what somebody has proved, each under a key that is good once and for a few minutes. */
export function proofs<Proof>(minutes = 5) {
  const kept = state(() => new Map<string, { proof: Proof; until: number }>())

  /** What stands under the key, if it is the proof that is asked for. */
  function look(key: string, isMeant: (proof: Proof) => boolean): Proof | undefined {
    const known = kept().get(key)
    return known && known.until > Date.now() && isMeant(known.proof) ? known.proof : undefined
  }

  return {
    look,
    keep(proof: Proof, key: string = randomUUID()): string {
      kept().set(key, { proof, until: Date.now() + minutes * 60_000 })
      return key
    },
    /** The same, and uses it up. */
    take(key: string, isMeant: (proof: Proof) => boolean): Proof | undefined {
      const proof = look(key, isMeant)
      if (proof) kept().delete(key)
      return proof
    },
  }
}
