import { afterEach, beforeEach } from 'vitest'
import { http } from '../app/_core/http/client'
import { connectSession } from '../app/_core/http/session-access'
import { createPlatform } from './platform.ts'
import { createSession } from './rules/session.ts'

/** Lets the app's client ask a platform of the test file's own, without a network. */
export function usePlatform() {
  const platform = createPlatform()
  const { adapter, env } = http.defaults

  beforeEach(() => {
    platform.reset()
    http.defaults.adapter = 'fetch'
    http.defaults.env = { ...env, fetch: (input, init) => platform.fetch(new Request(input, init)) }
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
        isLoginRequired: () => false,
        logOut: () => undefined,
        getInviteCode: () => undefined,
        isApproved: () => Promise.resolve(),
      })
    },
  })
}
