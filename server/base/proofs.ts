import { randomUUID } from 'node:crypto'
import { expiringMap } from './expiring-map'

/** Keeps what somebody has proved, each under a key that is good once and for a few minutes. */
export function proofs<Proof>(minutes = 5) {
  const proofsByKey = expiringMap<Proof>()

  return {
    look: proofsByKey.get,
    keep(proof: Proof, key: string = randomUUID()): string {
      proofsByKey.set(key, proof, minutes)
      return key
    },
    /** Uses up what stands under the key, if it is the proof that is asked for. */
    take(key: string, isMeant: (proof: Proof) => boolean = () => true): Proof | undefined {
      const proof = proofsByKey.get(key)
      if (proof === undefined || !isMeant(proof)) return undefined
      proofsByKey.delete(key)
      return proof
    },
  }
}
