import { nextTick } from 'vue'
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { announce } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
import { NetworkAvatarController } from './network-avatar.controller'

afterEach(() => void (scope.user = undefined))

it.each([
  [{ avatarId: 12, fileId: 7 }, '/profile/v2/12/avatar?format=thumbnail&height=48&smart=true'],
  [{ fileId: 7, height: 32, width: 32 }, '/7/view?format=thumbnail&height=32&smart=true&width=32'],
  [{}, '/profile/v2/0/avatar?'],
])("builds the URL of an avatar's picture from the inputs %o", (inputs, expected) => {
  expect(NetworkAvatarController(inputs).url.value).toContain(expected)
})

it("changes the URL of the user's own picture when they save a new one", async () => {
  vi.useFakeTimers({ now: 1000 })
  onTestFinished(() => void vi.useRealTimers())
  // Set the user's id as text and pass it to the avatars as a number, because some services send ids as
  // numbers and others as texts.
  scope.user = { id: '12' as never, name: 'Noor' }
  const [mine, theirs] = [12, 13].map((avatarId) => NetworkAvatarController({ avatarId }).url)
  const before = [mine!.value, theirs!.value]
  announce('event-settings-image-saved')
  expect(mine!.value).toContain('/12/avatar?cache=1000&format=thumbnail')
  expect(theirs!.value).toBe(before[1])

  // The profile is loaded again after the user has saved a picture on another device.
  vi.setSystemTime(2000)
  scope.user = { ...scope.user, avatar: 7 }
  await nextTick()
  expect(mine!.value).toContain('/12/avatar?cache=2000&')
})
