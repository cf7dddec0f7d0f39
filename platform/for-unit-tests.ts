import { afterEach, beforeEach } from 'vitest'
import { changeDefaultHeaders, tenantHeaders } from '../app/_core/http/tenant-headers'
import { addressOf, transport } from '../app/_core/http/transport'
import { resetServices } from '../app/_core/kernel/service'
import { Authentication } from '../app/_core/session/authentication'
import { pretendToken } from '../app/_core/session/session.testing'
import { createPlatform } from './platform.ts'
import { createSession } from './rules/session.ts'

/**
 * The two ways in which a service may respond to a write: with the saved record, or without it. A test can
 * run once for each, to check that the app works with both:
 *
 *     it.each(serviceKinds)('saves a text at a service that %s', async (_, hasMinimalResponses) => { … })
 */
export const serviceKinds = [
  ['returns the saved record', false],
  ['confirms a write without returning the record', true],
] as const

/**
 * Connects the app's HTTP client to a local platform that only this test file uses. Also sets the headers
 * that name the hub, the country and the language, as the start of the app does.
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
      return Promise.race([platform.fetch(request), rejectOnAbort(request)])
    }
  })
  afterEach(() => {
    pretendToken()
    transport.ask = ask
  })

  return Object.assign(platform, {
    /** Signs in a person of the demo hub until the test ends, by default the first one. */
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

/**
 * Returns a promise that rejects when the app aborts the request, as `fetch` does in a browser. The local
 * platform itself ignores the abort signal.
 */
const rejectOnAbort = ({ signal }: Request) =>
  new Promise<never>((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
