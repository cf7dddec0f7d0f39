// @vitest-environment jsdom
import { effectScope } from 'vue'
import { expect, it, onTestFinished, vi } from 'vitest'
import { useContactCaptcha } from './contact-captcha'

it('loads the captcha again for the next submission if it gives no token within 30 seconds', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const requestToken = effectScope().run(useContactCaptcha)!
  const expectTimeout = async () => {
    const outcome = expect(requestToken()).rejects.toThrow('The captcha gave no token')
    await vi.advanceTimersByTimeAsync(30_000)
    await outcome
  }

  // The script loads, but one of its other files does not, so that its callback is never called.
  await expectTimeout()

  const pending = new Promise<string>(() => {})
  const execute = async (widget: number) => (widget === 0 ? pending : 'token')
  const render = vi.fn().mockReturnValueOnce(0).mockReturnValueOnce(1)
  const answered = expectTimeout()
  window.grecaptcha = { render, execute }
  window._googleReCaptchaOnLoadCallback!()
  await answered

  expect(await requestToken()).toBe('token')
})
