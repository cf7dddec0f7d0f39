import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'

const alphabet = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567'
/** In milliseconds: how long an authenticator shows a code. */
const step = 30_000

/** Whether an authenticator with the shared key shows the code now, or did a moment ago. */
export const isCurrentCode = (code: string, sharedKey: string) =>
  [0, 1].some((steps) => code === codeAt(sharedKey, Date.now() - steps * step))

/** The code of RFC 6238, of six digits. */
export function codeAt(sharedKey: string, time: number) {
  const counter = new DataView(new ArrayBuffer(8))
  counter.setBigUint64(0, BigInt(Math.floor(time / step)))
  const hash = hmac(sha1, readBase32(sharedKey), new Uint8Array(counter.buffer))
  const number = new DataView(hash.buffer).getUint32(hash.at(-1)! & 15) & 0x7fffffff
  return String(number % 1_000_000).padStart(6, '0')
}

function readBase32(text: string) {
  const bits = [...text]
    .map((letter) => alphabet.indexOf(letter).toString(2).padStart(5, '0'))
    .join('')
  return Uint8Array.from(bits.match(/.{8}/g) ?? [], (byte) => parseInt(byte, 2))
}
