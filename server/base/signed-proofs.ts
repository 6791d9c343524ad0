import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import { expiringMap } from './expiring-map'
import { state } from './world'

/**
 * Proofs that can be used any number of times within some minutes, or until they are taken. Each key contains its
 * signed data, so repeated requests can't fill the server's memory.
 */
export function signedProofs<Proof>(minutes = 5) {
  const secret = state(() => randomBytes(32))
  const sign = (text: string) => createHmac('sha256', secret()).update(text).digest()
  /** The ids of proofs that were taken. */
  const takenIds = expiringMap<true>()

  function openKey(key: string): { id: string; proof: Proof } | undefined {
    const signature = Buffer.from(key.slice(0, 43), 'base64url')
    const text = key.slice(43)
    if (signature.length !== 32 || !timingSafeEqual(signature, sign(text))) return undefined
    const [id, until, proof] = JSON.parse(Buffer.from(text, 'base64url').toString()) as [string, number, Proof]
    return until > Date.now() && !takenIds.get(id) ? { id, proof } : undefined
  }

  return {
    issue(proof: Proof): string {
      const parts = [randomBytes(9).toString('base64url'), Date.now() + minutes * 60_000, proof]
      const text = Buffer.from(JSON.stringify(parts)).toString('base64url')
      return sign(text).toString('base64url') + text
    },
    read: (key: string) => openKey(key)?.proof,
    /** Returns and invalidates the proof, if it is the expected one. */
    take(key: string, isExpected: (proof: Proof) => boolean = () => true): Proof | undefined {
      const opened = openKey(key)
      if (!opened || !isExpected(opened.proof)) return undefined
      takenIds.set(opened.id, true, minutes)
      return opened.proof
    },
  }
}
