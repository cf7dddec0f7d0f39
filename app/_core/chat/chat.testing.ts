import { beforeEach, expect, vi } from 'vitest'
import { useBroker } from '../../../platform/realtime/for-unit-tests'
import { Profile } from '../profile/profile'
import { Chat } from './chat'

/** Waits for the list of conversations. The chat requests it one second after it has connected. */
export async function waitForConversations() {
  await expect.poll(Chat().isConnected).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  await expect.poll(Chat().isListed).toBe(true)
}

/** Signs in as Noor before each test, and loads her conversations. */
export function useChat() {
  const platform = useBroker()
  beforeEach(async () => {
    await platform.signIn(41)
    Profile().clearCache()
    await Promise.all([Profile().get(), Chat().context('SOCIAL', 500).connect()])
    await waitForConversations()
  })
  return platform
}

export const withTomas = () => Chat().get('room-41-42')!
export const withAmira = () => Chat().get('room-41-43')!
