import { afterEach, beforeEach } from 'vitest'
import { http } from '../app/_core/http/client'
import { connectSession } from '../app/_core/http/session-access'
import { changeDefaultHeaders, tenantHeaders } from '../app/_core/http/tenant-headers'
import { createPlatform } from './platform.ts'
import { createSession } from './rules/session.ts'

/** Lets the app's client ask a platform of the test file's own, as after the tenant bootstrap. */
export function usePlatform() {
  const platform = createPlatform()
  const { adapter, env } = http.defaults

  beforeEach(() => {
    platform.reset()
    changeDefaultHeaders(tenantHeaders, {
      'X-ORVN-Cavora': 'demo',
      'X-ORVN-Country': 'be',
      'X-ORVN-Language': 'en',
    })
    http.defaults.adapter = 'fetch'
    http.defaults.env = {
      ...env,
      fetch(input, init) {
        const request = new Request(input, init)
        return Promise.race([platform.fetch(request), givenUp(request)])
      },
    }
  })
  afterEach(() => {
    connectSession()
    Object.assign(http.defaults, { adapter, env })
  })

  return Object.assign(platform, {
    /** As somebody of the platform's people, until the test ends. */
    async signIn(personId = platform.records.people[0]!.id) {
      const person = platform.records.people.find(({ id }) => id === personId)!
      const { access_token } = await createSession(person, 60)
      connectSession({
        getHeader: () => `bearer ${access_token}`,
        getToken: () => access_token,
        isLoginRequired: () => false,
        logOut: () => undefined,
        getInviteCode: () => undefined,
        isApproved: () => Promise.resolve(),
      })
    },
  })
}

/** As a browser does, whatever becomes of the answer. */
const givenUp = ({ signal }: Request) =>
  new Promise<never>((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
