// @vitest-environment jsdom
import { afterEach, expect, it, vi } from 'vitest'
import { AppAudio } from './app-audio'

afterEach(() => vi.unstubAllGlobals())

it('releases the microphone if access is granted only after the recording was stopped', async () => {
  let allow = (_microphone: object) => {}
  const getUserMedia = () => new Promise((resolve) => (allow = resolve))
  vi.stubGlobal('navigator', { mediaDevices: { getUserMedia } })
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockReturnValue()

  const started = AppAudio().startRecord()
  expect(await AppAudio().stopRecord()).toBeUndefined()
  const stop = vi.fn()
  allow({ getTracks: () => [{ stop }] })
  await expect(started).rejects.toThrow()
  expect(stop).toHaveBeenCalledOnce()
})
