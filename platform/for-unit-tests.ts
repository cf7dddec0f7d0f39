import { afterEach, beforeEach } from 'vitest'
import { changeDefaultHeaders, tenantHeaders } from '../app/_core/http/tenant-headers'
import { addressOf, transport } from '../app/_core/http/transport'
import { resetServices } from '../app/_core/kernel/service'
import { Authentication } from '../app/_core/session/authentication'
import { pretendToken } from '../app/_core/session/session.testing'
import { createPlatform } from './platform.ts'
import { createSession } from './rules/session.ts'

/**
 * The kinds of service with which a test must have the same result:
 *
 *     it.each(dialects)('saves a text at a service that %s', async (_, isTerse) => { … })
 */
export const dialects = [
  ['answers with the record', false],
  ['only says that it is done', true],
] as const

/**
 * Connects the app's HTTP client to a platform that only this test file uses. The tenant is known, as it is
 * once the app has started.
 */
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
    /** Signs in one of the platform's people until the test ends. */
    async signIn(personId = platform.records.people[0]!.id) {
      const person = platform.records.people.find(({ id }) => id === personId)!
      const { access_token } = await createSession(person, 60)
      pretendToken(access_token)
    },
    /** Simulates a restart of the app: resets all services, but keeps the user signed in. */
    restartApp() {
      const token = Authentication().getToken()
      resetServices()
      pretendToken(token)
    },
  })
}

/** Rejects when the request is aborted, as in a browser. The platform itself does not handle the signal. */
const givenUp = ({ signal }: Request) =>
  new Promise<never>((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
