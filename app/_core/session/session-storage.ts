import { APP } from '../config/app'
import { ENVIRONMENT } from '../config/environment'
import { isRecord } from '../kernel/fields'
import { deviceStorage } from '../kernel/storage'
import { decrypt, encrypt } from './pass-phrase-cipher'
import type { ReturnState, SessionToken } from './session-token'

const { tokenPassPhrase } = ENVIRONMENT.authentication

const returnStates = {
  inState: 'authentication-in-state',
  outState: 'authentication-out-state',
}

/** Checks a stored token, which may be damaged or from another build. */
const verifyTokenIntegrity = (value: unknown): value is SessionToken =>
  isRecord(value) && Boolean(value.access_token)

/** Stores a session on the device. The prefix names the hub, so that each hub has its own session. */
export function createSessionStorage(prefix: () => string) {
  const storageName = (name: string) => `${prefix()}-${name}`

  return {
    hasTokenStorage: () => deviceStorage.getItem(storageName('authentication')) !== null,
    removeTokenStorage: () => deviceStorage.removeItem(storageName('authentication')),

    setTokenStorage(token: SessionToken, passPhrase = tokenPassPhrase) {
      deviceStorage.setItem(
        storageName('authentication'),
        encrypt(JSON.stringify(token), passPhrase),
      )
    },

    /** Returns the stored session. Returns undefined if there is none, or if this build can't read it. */
    getTokenStorage(passPhrase = tokenPassPhrase): SessionToken | undefined {
      const stored = deviceStorage.getItem(storageName('authentication'))
      if (!stored) return undefined
      try {
        const token: unknown = JSON.parse(decrypt(stored, passPhrase))
        return verifyTokenIntegrity(token) ? token : undefined
      } catch {
        return undefined
      }
    },

    readReturnState(name: keyof typeof returnStates): ReturnState | null {
      const stored = deviceStorage.getItem(storageName(returnStates[name]))
      if (stored === '') return [APP.defaultState]
      try {
        return stored?.startsWith('[') ? JSON.parse(stored) : stored
      } catch {
        return stored
      }
    },

    writeReturnState(name: keyof typeof returnStates, state: ReturnState) {
      const text = typeof state === 'string' ? state : JSON.stringify(state)
      deviceStorage.setItem(storageName(returnStates[name]), text)
    },
  }
}
