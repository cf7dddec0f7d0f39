import { cbc } from '@noble/ciphers/aes.js'
import { md5 } from '@noble/hashes/legacy.js'
import { concatBytes, randomBytes, utf8ToBytes } from '@noble/hashes/utils.js'

/**
 * Encrypts a text with AES-256-CBC in OpenSSL's pass-phrase format, as base64. Users' devices already
 * hold sessions in this format.
 * `openssl enc -d -aes-256-cbc -md md5 -a -A -k <pass phrase>` reads it.
 */
export function encrypt(text: string, passPhrase: string): string {
  const salt = randomBytes(8)
  const content = cipher(passPhrase, salt).encrypt(utf8ToBytes(text))
  return btoa(String.fromCharCode(...magic, ...salt, ...content))
}

/** Decrypts a text. Throws if the pass phrase is wrong or the text is damaged. */
export function decrypt(encrypted: string, passPhrase: string): string {
  const bytes = Uint8Array.from(atob(encrypted), (character) => character.charCodeAt(0))
  const content = cipher(passPhrase, bytes.subarray(8, 16)).decrypt(bytes.subarray(16))
  return new TextDecoder('utf-8', { fatal: true }).decode(content)
}

const magic = utf8ToBytes('Salted__')

/**
 * Derives the key and the initialisation vector from the pass phrase and the salt, as OpenSSL does with MD5.
 */
function cipher(passPhrase: string, salt: Uint8Array) {
  const seed = concatBytes(utf8ToBytes(passPhrase), salt)
  const first = md5(seed)
  const second = md5(concatBytes(first, seed))
  const third = md5(concatBytes(second, seed))
  return cbc(concatBytes(first, second), third)
}
