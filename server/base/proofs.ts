import { randomUUID } from 'node:crypto'
import { expiringMap } from './expiring-map'

/** Stores proofs, such as a verified phone number, under keys that can be used once within a few minutes. */
export function proofs<Proof>(minutes = 5) {
  const proofsByKey = expiringMap<Proof>()

  return {
    get: proofsByKey.get,
    add(proof: Proof, key: string = randomUUID()): string {
      proofsByKey.set(key, proof, minutes)
      return key
    },
    /** Returns and deletes the proof with this key, if it is the expected one. */
    take(key: string, isExpected: (proof: Proof) => boolean = () => true): Proof | undefined {
      const proof = proofsByKey.get(key)
      if (proof === undefined || !isExpected(proof)) return undefined
      proofsByKey.delete(key)
      return proof
    },
  }
}
