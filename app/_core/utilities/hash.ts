import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** Returns the SHA-256 hash of a text, in hexadecimal digits. */
export const hashOf = (text: string) => bytesToHex(sha256(utf8ToBytes(text)))
