type Cipher = typeof import('./open-ssl-cipher')

let cipher: Cipher | undefined

/** Before a session is read or written. A visitor's start does without: its tables take a moment. */
export async function fetchCipher() {
  cipher ??= await import('./open-ssl-cipher')
}

export const encrypt: Cipher['encrypt'] = (text, passPhrase) => cipher!.encrypt(text, passPhrase)

/** Fails on another pass phrase, and on a text that is damaged. */
export const decrypt: Cipher['decrypt'] = (text, passPhrase) => cipher!.decrypt(text, passPhrase)
