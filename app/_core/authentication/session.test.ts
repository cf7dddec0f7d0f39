// @vitest-environment jsdom
import { beforeEach, describe, expect, it } from 'vitest'
import { Connection } from '../device/connection'
import { HttpFailure, NonsenseFailure } from '../http/request'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { registerScreen, router } from '../navigation/router'
import { Profile } from '../profile/profile'
import { Authentication } from '../session/authentication'
import { fetchCipher } from '../session/pass-phrase-cipher'
import { setUserFields } from '../session/session-lifetime'
import type { Course } from '../tenant/course'
import { Data } from '../tenant/data'
import type { Hub } from '../tenant/hub'
import { runNextUser } from '../tenant/next-user.run'
import { showHub } from '../tenant/read-hub'
import { showTenant } from '../tenant/read-tenant'
import { AuthenticationInterface } from './authentication-interface'
import { AuthorizationService } from './authorization-service'
import { runSession } from './session.run'

await fetchCipher()

const grant = { access_token: 'a1', refresh_token: 'r1', token_type: 'bearer', expires_in: 60 }
const user = { id: 41, name: 'Noor' }
const refusal = (status?: number) => new HttpFailure('', {} as never, status)

let answer: (result: typeof grant | Error) => void

for (const name of ['app', 'app.news', 'app.authentication', 'app.authentication.home']) {
  registerScreen({ name, url: `/${name}` })
}

beforeEach(async () => {
  localStorage.clear()
  resetServices()
  Connection.replace({ isOnline: () => true })
  Profile.replace({ get: async () => (setUserFields({ user }), user) })
  const ask = () =>
    new Promise<typeof grant>((resolve, reject) => {
      answer = (result) => (result instanceof Error ? reject(result) : resolve(result))
    })
  AuthorizationService.replace({ grantByRefreshToken: ask, grantByPassword: ask })
  runSession()
  await router.stateService.go('app.news')
  Authentication().setReturnState('inState', ['app.news']).processLogIn(grant)
})

describe('a refresh', () => {
  const refresh = async (result: typeof grant | Error) => {
    const waiting = Authentication().isRefreshing()
    answer(result)
    await waiting
  }
  beforeEach(() => Authentication().logOut(true, true))

  it('goes on with the new token, on the same screen', async () => {
    await refresh({ ...grant, access_token: 'a2' })
    expect([Authentication().getToken(), scope.accessToken]).toEqual(['a2', 'a2'])
    expect(router.globals.current.name).toBe('app.news')
  })

  it('that is refused leads to the log-in screen, and from there back', async () => {
    await refresh(refusal(400))
    await expect.poll(() => router.globals.current.name).toBe('app.authentication.home')
    expect(scope).toMatchObject({ isLogged: false, user: undefined, accessToken: undefined })
    expect(Authentication().getReturnState('inState')).toEqual(['app.news'])
  })

  it.each([
    ['without an answer', refusal()],
    ['that meets the page of a hotel', new NonsenseFailure('page', {} as never)],
  ])('%s leaves the session as it is', async (_, failure) => {
    await refresh(failure)
    expect(Authentication().getToken()).toBe('a1')
  })

  it.each([{ ...grant, access_token: 'a2' }, refusal(401)])(
    'that a log-out overtook counts no more: %j',
    async (result) => {
      Authentication().logOut(false)
      Authentication().processLogIn({ ...grant, access_token: 'b1' })
      await refresh(result)
      expect(Authentication().getToken()).toBe('b1')
    },
  )
})

it('off line, nobody is asked for a new token and nobody waits for it', () => {
  Connection.replace({ isOnline: () => false })
  Authentication().logOut(true, true)
  expect(Authentication().isRefreshing()).toBeUndefined()
  expect(Authentication().getToken()).toBe('a1')
})

it('forgets the user with the session, and what the hub said of them', () => {
  runNextUser()
  const hub = { id: 1, slug: 'demo', content: {} } as Hub
  const role = { id: 1, name: 'Manager' }
  showHub({ ...hub, approved: true, administrator: true, role, permissions: ['HUB_CONTENT'] })
  const courses = [{ slug: 'for-members', scholar: true } as Course]
  showTenant({ hub, courses, availableLanguages: [], languages: {}, regions: [] })
  expect(scope).toMatchObject({ isAdministrator: true, permissions: ['HUB_CONTENT'], courses })

  Data.replace({ bootstrap: () => new Promise(() => {}) })
  scope.logOut(false)
  expect(scope.isLogged).toBe(false)
  expect(scope.isAdministrator || scope.isApproved).toBeFalsy()
  expect(JSON.stringify(scope)).not.toMatch(/HUB_CONTENT|Manager|for-members|Noor|a1/)
  expect(scope.hub).toEqual(hub)
})

it.each([
  ['stays', false, 'b1'],
  ['has left again', true, ''],
])('a late password grant signs nobody in when somebody else %s', async (_, hasLeft, token) => {
  Authentication().logOut(false)
  const late = AuthenticationInterface().logIn({ username: 'noor', password: 'secret' })
  Authentication().processLogIn({ ...grant, access_token: 'b1' })
  if (hasLeft) Authentication().logOut(false)
  answer(grant)
  await late
  expect(Authentication().getToken()).toBe(token)
})
