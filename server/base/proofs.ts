import { randomUUID } from 'node:crypto'
import { passing } from './passing'

/** Keeps what somebody has proved, each under a key that is good once and for a few minutes. */
export function proofs<Proof>(minutes = 5) {
  const kept = passing<Proof>()

  return {
    look: kept.get,
    keep(proof: Proof, key: string = randomUUID()): string {
      kept.set(key, proof, minutes)
      return key
    },
    /** Uses up what stands under the key, if it is the proof that is asked for. */
    take(key: string, isMeant: (proof: Proof) => boolean = () => true): Proof | undefined {
      const proof = kept.get(key)
      if (proof === undefined || !isMeant(proof)) return undefined
      kept.delete(key)
      return proof
    },
  }
}
