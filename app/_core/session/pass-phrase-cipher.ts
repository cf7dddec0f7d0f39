type Cipher = typeof import('./open-ssl-cipher')

let cipher: Cipher | undefined

/**
 * Loads the code for encryption. Call this before you read or store a session. The code is not loaded
 * earlier, because visitors don't need it.
 */
export async function fetchCipher() {
  cipher ??= await import('./open-ssl-cipher')
}

export const encrypt: Cipher['encrypt'] = (text, passPhrase) => cipher!.encrypt(text, passPhrase)

/** Decrypts a text. Throws if the pass phrase is wrong or the text is damaged. */
export const decrypt: Cipher['decrypt'] = (text, passPhrase) => cipher!.decrypt(text, passPhrase)
