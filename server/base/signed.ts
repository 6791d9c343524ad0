import { createHmac, randomBytes, timingSafeEqual } from 'node:crypto'
import { state } from './world'

/**
 * Proofs that are good for some minutes, however often they are shown. Each brings along what it says: nothing is kept
 * that somebody could fill up by asking again and again.
 */
export function signed<Proof>(minutes = 5) {
  const secret = state(() => randomBytes(32))
  const sign = (text: string) => createHmac('sha256', secret()).update(text).digest()

  return {
    issue(proof: Proof): string {
      const text = Buffer.from(JSON.stringify([Date.now() + minutes * 60_000, proof])).toString('base64url')
      return sign(text).toString('base64url') + text
    },
    read(key: string): Proof | undefined {
      const signature = Buffer.from(key.slice(0, 43), 'base64url')
      const text = key.slice(43)
      if (signature.length !== 32 || !timingSafeEqual(signature, sign(text))) return undefined
      const [until, proof] = JSON.parse(Buffer.from(text, 'base64url').toString()) as [number, Proof]
      return until > Date.now() ? proof : undefined
    },
  }
}
