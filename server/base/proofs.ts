import { randomUUID } from 'node:crypto'
import { passing } from './passing'

const any = () => true

/** Keeps what somebody has proved, each under a key that is good once and for a few minutes. */
export function proofs<Proof>(minutes = 5) {
  const kept = passing<Proof>()

  /** What stands under the key, if it is the proof that is asked for. */
  function look(key: string, isMeant: (proof: Proof) => boolean = any): Proof | undefined {
    const proof = kept.get(key)
    return proof !== undefined && isMeant(proof) ? proof : undefined
  }

  return {
    look,
    keep(proof: Proof, key: string = randomUUID()): string {
      kept.set(key, proof, minutes)
      return key
    },
    /** The same, and uses it up. */
    take(key: string, isMeant?: (proof: Proof) => boolean): Proof | undefined {
      const proof = look(key, isMeant)
      if (proof) kept.delete(key)
      return proof
    },
  }
}
