// @vitest-environment jsdom
import { beforeAll, expect, it, vi } from 'vitest'
import { Chat } from '@/_core/chat/chat'
import { startFeatures } from '@/_core/feature'
import { scope } from '@/_core/kernel/scope'
import { currentScreen, router } from '@/_core/navigation/router'
import { openNotification } from '@/_core/notifications/open-notification'
import { usePlatform } from '../platform/for-unit-tests'
import { features } from './app'

usePlatform()

beforeAll(() => {
  // Register the screens and their guards, but not the features' background tasks, which could open other
  // screens.
  startFeatures(features.map(({ states }) => ({ states })))
  Object.assign(scope, { isLogged: true, isApproved: true, hasChat: () => true })
})

const stateParams = { profileId: 7, threadId: 'a-post', repostId: 'r', relatedId: 9 }

it.each([
  ['SOCIAL_MESSAGE_PRIVATE', 'app.chat.room', { profileId: 7 }],
  ['SOCIAL_THREAD_COMMENT', 'app.network.entries.read', { entriesId: 'a-post' }],
  ['SOCIAL_THREAD_BROADCAST', 'app.network.entries.read', { entriesId: 'a-post' }],
  ['SOCIAL_THREAD_REPOST', 'app.network.entries.read', { entriesId: 'a-post' }],
  ['SOCIAL_CONNECTION_CREATED', 'app.participants.read.entries', { contactsId: '7' }],
])('a tap on the push notification %s opens the screen %s', async (state, name, params) => {
  // The chat is not connected yet when a tapped notification opens the app.
  Chat.replace({ isConnected: vi.fn(() => false) })
  const place = { hubsSlug: 'demo', countriesSlug: 'be', languagesSlug: 'en' }
  await router.stateService.go('app.authentication.twoFactor.home', place)

  await openNotification({ state, stateParams })
  expect(currentScreen.value).toMatchObject({ name, params })
})
