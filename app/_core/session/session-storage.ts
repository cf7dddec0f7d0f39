import { APP } from '../config/app'
import { ENVIRONMENT } from '../config/environment'
import { deviceStorage } from '../kernel/storage'
import { decrypt, encrypt } from './pass-phrase-cipher'
import type { ReturnState, SessionToken } from './session-token'

const { tokenPassPhrase } = ENVIRONMENT.authentication

const returnStates = {
  inState: 'authentication-in-state',
  outState: 'authentication-out-state',
}

/** What the device keeps of a session. The prefix names the hub, so that each has its own. */
export function createSessionStorage(prefix: () => string) {
  const key = (name: string) => `${prefix()}-${name}`

  return {
    hasToken: () => deviceStorage.getItem(key('authentication')) !== null,
    removeToken: () => deviceStorage.removeItem(key('authentication')),

    writeToken(token: SessionToken, passPhrase = tokenPassPhrase) {
      deviceStorage.setItem(key('authentication'), encrypt(JSON.stringify(token), passPhrase))
    },

    /** Nothing when there is none, or none that this build can read. */
    readToken(passPhrase = tokenPassPhrase): SessionToken | undefined {
      const stored = deviceStorage.getItem(key('authentication'))
      if (!stored) return undefined
      try {
        const token: SessionToken | null = JSON.parse(decrypt(stored, passPhrase))
        return token?.access_token ? token : undefined
      } catch {
        return undefined
      }
    },

    readReturnState(name: keyof typeof returnStates): ReturnState | null {
      const stored = deviceStorage.getItem(key(returnStates[name]))
      if (stored === '') return [APP.defaultState]
      try {
        return stored?.startsWith('[') ? JSON.parse(stored) : stored
      } catch {
        return stored
      }
    },

    writeReturnState(name: keyof typeof returnStates, state: ReturnState) {
      const text = typeof state === 'string' ? state : JSON.stringify(state)
      deviceStorage.setItem(key(returnStates[name]), text)
    },
  }
}
