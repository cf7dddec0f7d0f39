// @vitest-environment jsdom
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { usePlatform } from '../../../platform/for-unit-tests'
import { fileRecord } from '../../../platform/records/files'
import { gate } from '../../../platform/requests'
import { scope } from '../kernel/scope'
import { resetServices } from '../kernel/service'
import { Authentication } from '../session/authentication'
import { endSession } from '../session/session-lifetime'
import { HttpOrvaneProfile } from './http-orvane-profile'
import { Profile } from './profile'

const platform = usePlatform()
beforeEach(() => platform.signIn())
afterEach(() => {
  endSession()
  resetServices()
})

const noor = () => platform.records.people[0]!
const reads = () =>
  ['', '/profiles/41', '/profiles/42'].map(
    (path) => platform.requestsTo(`GET /profile/v3${path}`).length,
  )
const readAll = () => Promise.all([Profile().get(), Profile().get(41), Profile().get(42)])

it.each([
  [undefined, [2, 1, 1]],
  [42, [1, 1, 2]],
  [43, [2, 2, 2]],
  [true as const, [2, 2, 2]],
])(
  'after clearCache(%s), the profiles of the user, of person 41 and of person 42 have been loaded %j times',
  async (key, counts) => {
    await readAll()
    Profile().clearCache(key)
    await readAll()
    expect(reads()).toEqual(counts)
  },
)

describe('a profile can be saved without losing other changes', () => {
  it('saves changes of a profile one after the other, and ignores those that the service refuses', async () => {
    Object.assign(noor(), { motto: 'Unknown to the app' })
    await Profile().saveChanges({ biography: 'Bakes.' })
    platform.answer('PUT /profile/v3/41', { status: 400, times: 1 })
    await Promise.allSettled([
      Profile().saveChanges({ biography: 'Refused.' }),
      Profile().saveChanges({ defaultLanguage: 'nl' }),
      Profile().saveChanges({ country: 'FR' }),
    ])
    const all = {
      motto: 'Unknown to the app',
      biography: 'Bakes.',
      defaultLanguage: 'nl',
      country: 'FR',
    }
    expect(platform.requestsTo('PUT /profile/v3/41').at(-1)?.body).toMatchObject(all)
    expect(scope.user).toMatchObject(all)
    expect(await Profile().get()).toBe(scope.user)
  })

  it('saves a profile to the URL from which it was loaded, and updates the current profile', async () => {
    const byId = await Profile().get(41)
    const saved = await Profile().save(Object.assign(byId, { firstname: 'Nora' }))
    expect(platform.requestsTo('PUT /profile/v3/profiles/41')).toHaveLength(1)
    expect(await Profile().get()).toBe(saved)
    expect([saved.name, (await Profile().get(41)).name]).toEqual([
      'Nora Claessens',
      'Noor Claessens',
    ])
  })

  it('does not restore an older picture when the profile is saved', async () => {
    const id = 900
    platform.records.files.push(fileRecord(id, 'Avatar.png', 1))
    await readAll()
    await Promise.all([Profile().saveImage('me', 'avatar', { id }), Profile().saveChanges({})])
    expect(noor().avatar).toBe(id)
    expect((await readAll()).map(({ avatar }) => avatar)).toEqual([id, id, 5042])
  })

  it('keeps a saved profile if an older response arrives after it', async () => {
    const profile = await Profile().get()
    platform.answer('GET /profile/v3', {
      body: { id: 41, biography: 'Old.' },
      delay: 100,
      times: 1,
    })
    const late = Profile().clearCache().get()
    await Profile().save({ ...profile, biography: 'New.' })
    await late
    expect([scope.user?.biography, (await Profile().get()).biography]).toEqual(['New.', 'New.'])
  })

  it('applies a new picture also to a profile that is still loading', async () => {
    platform.answer('GET /profile/v3', { body: { id: 41 }, delay: 100, times: 1 })
    platform.records.files.push(fileRecord(900, 'Avatar.png', 1))
    const first = Profile().get()
    await Profile().saveImage('me', 'avatar', { id: 900 })
    expect([(await first).avatar, scope.user?.avatar]).toEqual([900, 900])
  })

  it('keeps changes made through another service while the profile service still returns the old values', async () => {
    const fullName = 'Noor Claessens, nurse'
    const body = { ...(await Profile().get()), fullName }
    platform.answer('GET /profile/v3', { status: 200, body })
    await Profile().clearCache().get()
    await Profile().saveChangesThrough(HttpOrvaneProfile().update, { firstname: 'Nora' })
    const saved = { firstname: 'Nora', name: 'Nora Claessens', fullName }
    expect(scope.user).toMatchObject(saved)
    await Profile().clearCache().get()
    expect(scope.user).toMatchObject(saved)

    await Profile().saveChanges({ biography: 'Bakes.' })
    const [sent] = platform.requestsTo('PUT /profile/v3/41')
    expect(sent?.body).toMatchObject({ ...saved, biography: 'Bakes.' })
  })

  describe('an outdated profile is loaded again before it is saved', () => {
    const toOther = HttpOrvaneProfile().update
    /** Moves the clock on until the profile counts as outdated. */
    const wait = () => vi.setSystemTime(Date.now() + 61_000)
    beforeEach(() => {
      onTestFinished(() => void vi.useRealTimers())
      // Set the clock back first, because the session would expire at a later time.
      vi.setSystemTime(Date.now() - 3600_000)
      return Profile().get()
    })

    it.each([
      ['', (changes: object) => Profile().saveChanges(changes)],
      [
        ' by way of another service',
        (changes: object) => Profile().saveChangesThrough(toOther, changes),
      ],
    ])('keeps changes from other devices when an outdated profile is saved%s', async (_, save) => {
      const elsewhere = { lastname: 'Peeters', biography: 'Bakes.', avatar: undefined }
      Object.assign(noor(), elsewhere)
      wait()
      await save({ country: 'FR' })
      expect(noor()).toMatchObject({ ...elsewhere, country: 'FR' })
      expect(scope.user).toMatchObject({ lastname: 'Peeters', biography: 'Bakes.', country: 'FR' })
    })

    it('keeps changes made through another service that the profile service does not return yet', async () => {
      const before = { ...noor() }
      await Profile().saveChangesThrough(toOther, { firstname: 'Nora' })
      await Profile().saveChangesThrough(toOther, { country: 'FR' })
      Object.assign(noor(), before, { country: 'NL', lastname: 'Peeters' })
      wait()
      await Profile().saveChanges({ defaultLanguage: 'nl' })
      const all = { firstname: 'Nora', country: 'NL', lastname: 'Peeters', defaultLanguage: 'nl' }
      expect(noor()).toMatchObject(all)

      // Once the profile service has returned the changed name, another name from it is a later change, which
      // the app must accept.
      Object.assign(noor(), { firstname: 'Noor' })
      wait()
      await Profile().saveChanges({})
      expect(noor().firstname).toBe('Noor')
    })

    it('accepts the old value of a changed field after some time, because it was changed back on another device', async () => {
      await Profile().saveChangesThrough(toOther, { firstname: 'Nora' })
      Object.assign(noor(), { firstname: 'Noor' })
      vi.setSystemTime(Date.now() + 1800_000)
      await Profile().saveChanges({})
      expect(noor().firstname).toBe('Noor')
    })

    it('keeps changes from other devices, even if the save must first wait 10 seconds for a new token', async () => {
      noor().lastname = 'Peeters'
      wait()
      vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'], now: Date.now() })
      const { until, release } = gate()
      let refresh: Promise<void> | undefined
      Authentication.replace({
        ...Authentication(),
        getTokenRecord: () => ({ access_token: '', end_date: new Date(0).toISOString() }),
        logOut: () => (refresh = until),
        isRefreshing: () => refresh,
      })
      const saved = Profile().saveChanges({ country: 'FR' })
      await vi.advanceTimersByTimeAsync(10_000)
      release()
      await saved
      expect(noor()).toMatchObject({ lastname: 'Peeters', country: 'FR' })
    })

    it('does not save a profile if the session ends while a newer one is loading', async () => {
      const { until, release } = gate()
      platform.answer('GET /profile/v3', { status: 503, until })
      wait()
      const unsent = Profile().saveChanges({ country: 'FR' })
      await expect.poll(() => platform.requestsTo('GET /profile/v3')).toHaveLength(2)
      endSession()
      release()
      await expect(unsent).rejects.toBeDefined()
      expect(noor().country).toBe('BE')
    })

    it('saves changes of an outdated profile if no newer one can be loaded', async () => {
      platform.answer('GET /profile/v3', { status: 503 })
      wait()
      await Profile().saveChanges({ country: 'FR' })
      expect(noor()).toMatchObject({ firstname: 'Noor', country: 'FR' })
    })
  })

  it('cancels all requests that load or save a profile when the session ends', async () => {
    await Profile().get()
    const unsent = Profile().saveChanges({ country: 'NL' })
    const late = Profile().clearCache().get()
    endSession()
    await Promise.allSettled([unsent, late])
    expect([noor().country, scope.user]).toEqual(['BE', undefined])
  })
})

it('lists the followers with the requested parts of their profiles', async () => {
  const query = { data: ['BIOGRAPHY', 'CONNECTED'], socialNetworks: [501], limit: 1, page: 0 }
  expect(await Profile().listFollowers(query)).toMatchObject([{ biography: expect.any(String) }])
})

it('groups contacts in the order in which their types occur', async () => {
  await Profile().saveContact({ type: 'MOBILE', prefixValue: '32', value: '1 2-3' })
  await Profile().saveContact({ type: 'EMAIL', value: 'ward@example.org' })
  const groups = await Profile().getGroupedContacts()
  expect(groups.map(({ type, contacts }) => [type, contacts.length])).toEqual([
    ['EMAIL', 2],
    ['MOBILE', 1],
  ])
  await expect(Profile().validateMobileNumber('32', '12 3')).rejects.toBeUndefined()
  await Profile().validateMobileNumber('31', '12 3')
})

it('rejects the check of an e-mail address if the response does not say whether it is in use', async () => {
  const ask = () => Profile().exists({ email: 'mila@example.org' })
  expect(await ask()).toBe(false)
  const { method, path } = platform.requests.at(-1)!
  platform.answer(`${method} ${path}`, { status: 200, body: { total: 0 } })
  await expect(ask()).rejects.toThrow()
})
