// @vitest-environment jsdom
import { beforeEach, expect, it } from 'vitest'
import { APP } from '../config/app'
import { HttpFailure } from '../http/request'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { Authentication } from '../session/authentication'
import { fetchCipher } from '../session/pass-phrase-cipher'
import { createSessionStorage } from '../session/session-storage'
import { Programs } from './programs'
import { ProgramsService } from './programs-service'

await fetchCipher()

const signIn = () => Authentication().processLogIn({ access_token: 'a1' })

/**
 * Restarts the app. Returns the number of pending programmes before and after the response of the
 * service.
 */
async function restartApp(countList: () => Promise<{ count: number }>) {
  resetServices()
  scope.programs = undefined
  Programs.replace({ setTenantToken: () => undefined as never, countList })
  Authentication().init()
  const shownCount = () => scope.programs?.count
  const reading = ProgramsService().setupChainTotalListener('tenant')
  const first = shownCount()
  await reading
  return [first, shownCount()]
}
const pending = (count: number) => async () => ({ count })
const refused = () => Promise.reject(new HttpFailure('Refused', {} as never, 403))

beforeEach(async () => {
  localStorage.clear()
  scope.hub = { id: 7, slug: 'demo' }
  signIn()
  expect(await restartApp(pending(3))).toEqual([null, 3])
})

it('shows the last number of pending programmes after a restart in the same session, until the service responds', async () => {
  expect(await restartApp(pending(0))).toEqual([3, null])
  expect(await restartApp(pending(2))).toEqual([null, 2])
})

it('does not store the number of pending programmes for later starts if the service refuses the request', async () => {
  expect(await restartApp(refused)).toEqual([3, 3])
  expect(await restartApp(refused)).toEqual([null, null])
})

it.each([
  [
    'after a log-out',
    () => {
      Authentication().logOut()
      expect(JSON.stringify(localStorage)).not.toContain('pending')
      signIn()
    },
  ],
  ['to a user who signs in while another one is signed in', signIn],
  [
    'to the next user if the stored session was lost without a log-out',
    () => {
      createSessionStorage(() => APP.authentication.storagePrefix).removeTokenStorage()
      resetServices()
      signIn()
    },
  ],
  ['in another hub', () => void (scope.hub = { id: 8, slug: 'other' })],
])('shows no number of pending programmes from an earlier start %s', async (_, change) => {
  change()
  expect(await restartApp(pending(1))).toEqual([null, 1])
})
