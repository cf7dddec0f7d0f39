// @vitest-environment jsdom
import { afterEach, expect, it } from 'vitest'
import { announce } from '@/_core/kernel/events'
import { Profile } from '@/_core/profile/profile'
import { endSession } from '@/_core/session/session-lifetime'
import { usePlatform } from '../../../../platform/for-unit-tests'
import { fileRecord } from '../../../../platform/records/files'
import { ProfileCardController } from './profile-card.controller'

const platform = usePlatform()
afterEach(endSession)

it('the profile card shows the changes that the user saves, and is empty after the user signs out', async () => {
  await platform.signIn()
  const { profile, avatar, submitAvatar } = ProfileCardController({})
  await expect.poll(() => profile.value?.name).toBe('Noor Claessens')
  await Profile().saveChanges({ firstname: 'Nora' })
  expect(profile.value?.name).toBe('Nora Claessens')

  const before = avatar.value
  platform.records.files.push(fileRecord(900, 'Avatar.png', 1))
  await submitAvatar([{ id: 900 }])
  expect(platform.records.people[0]!.avatar).toBe(900)
  await expect.poll(() => avatar.value).not.toBe(before)

  announce('authentication:logged:out', { isLoginRequired: false } as never)
  expect(profile.value).toBeUndefined()
})

it('the profile card appears if its own request fails but a later one loads the profile', async () => {
  await platform.signIn()
  platform.answer('GET /profile/v3', { status: 503, times: 1 })
  const { profile, avatar } = ProfileCardController({})
  await expect(Profile().get()).rejects.toMatchObject({ status: 503 })
  await Profile().get()
  await expect.poll(() => avatar.value).toContain('/41/')
  expect(profile.value?.name).toBe('Noor Claessens')
})

it('the profile card shows a profile that has loaded before at once, and updates when the response arrives', async () => {
  await platform.signIn()
  await Profile().get()
  Profile().clearCache()
  platform.records.people[0]!.name = 'Nora Claessens'
  const { profile } = ProfileCardController({})
  expect(profile.value?.name).toBe('Noor Claessens')
  await expect.poll(() => profile.value?.name).toBe('Nora Claessens')
})

it('the profile card still shows a profile that has loaded before if the new request fails', async () => {
  await platform.signIn()
  await Profile().get()
  Profile().clearCache()
  platform.answer('GET /profile/v3', { status: 503, times: 2 })
  const { profile } = ProfileCardController({})
  await expect(Profile().get()).rejects.toMatchObject({ status: 503 })
  expect(profile.value?.name).toBe('Noor Claessens')
})
