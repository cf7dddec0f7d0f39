import { afterEach, beforeEach } from 'vitest'
import { changeDefaultHeaders, tenantHeaders } from '../app/_core/http/tenant-headers'
import { addressOf, transport } from '../app/_core/http/transport'
import { resetServices } from '../app/_core/kernel/service'
import { Authentication } from '../app/_core/session/authentication'
import { pretendToken } from '../app/_core/session/session.testing'
import { createPlatform } from './platform.ts'
import { createSession } from './rules/session.ts'

/** For what must come out the same: `it.each(dialects)('... at a service that %s', (_, isTerse) => ...)`. */
export const dialects = [
  ['answers with the record', false],
  ['only says that it is done', true],
] as const

/** Lets the app's client ask a platform of the test file's own, as after the tenant bootstrap. */
export function usePlatform() {
  const platform = createPlatform()
  const { ask } = transport

  beforeEach(() => {
    platform.reset()
    changeDefaultHeaders(tenantHeaders, {
      'X-ORVN-Cavora': 'demo',
      'X-ORVN-Country': 'be',
      'X-ORVN-Language': 'en',
    })
    transport.ask = ({ method, headers, signal, ...asked }, body) => {
      const request = new Request(addressOf(asked), { method, headers, signal, body })
      return Promise.race([platform.fetch(request), givenUp(request)])
    }
  })
  afterEach(() => {
    pretendToken()
    transport.ask = ask
  })

  return Object.assign(platform, {
    /** As somebody of the platform's people, until the test ends. */
    async signIn(personId = platform.records.people[0]!.id) {
      const person = platform.records.people.find(({ id }) => id === personId)!
      const { access_token } = await createSession(person, 60)
      pretendToken(access_token)
    },
    /** The app is opened again, by whoever is signed in: every service starts anew. */
    restartApp() {
      const token = Authentication().getToken()
      resetServices()
      pretendToken(token)
    },
  })
}

/** As a browser does, whatever becomes of the answer. */
const givenUp = ({ signal }: Request) =>
  new Promise<never>((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
