type Cipher = typeof import('./open-ssl-cipher')

let cipher: Cipher | undefined

/**
 * Loads the cipher. Call this before a session is read or written. Visitors don't need the cipher, and
 * loading it takes a moment.
 */
export async function fetchCipher() {
  cipher ??= await import('./open-ssl-cipher')
}

export const encrypt: Cipher['encrypt'] = (text, passPhrase) => cipher!.encrypt(text, passPhrase)

/** Decrypts a text. Throws if the pass phrase is wrong or the text is damaged. */
export const decrypt: Cipher['decrypt'] = (text, passPhrase) => cipher!.decrypt(text, passPhrase)
