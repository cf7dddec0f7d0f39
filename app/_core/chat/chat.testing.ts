import { beforeEach, expect, vi } from 'vitest'
import { useBroker } from '../../../platform/realtime/for-unit-tests'
import { Profile } from '../profile/profile'
import { Chat } from './chat'

/** Lets the second pass after which the chat asks for its conversations. */
export async function listed() {
  await expect.poll(Chat().isConnected).toBe(true)
  await vi.advanceTimersByTimeAsync(1000)
  await expect.poll(Chat().isListed).toBe(true)
}

/** Each test begins as Noor, with her conversations listed. */
export function useChat() {
  const platform = useBroker()
  beforeEach(async () => {
    await platform.signIn(41)
    Profile().clearCache()
    await Promise.all([Profile().get(), Chat().context('SOCIAL', []).connect()])
    await listed()
  })
  return platform
}

export const withTomas = () => Chat().get('room-41-42')!
export const withAmira = () => Chat().get('room-41-43')!
