import { GoogleReCaptcha } from '@/_core/captcha/google-re-captcha'
import { ENVIRONMENT } from '@/_core/config/environment'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'

/** The time (ms) to wait for a token of the captcha. Requests have the same timeout. */
const tokenTimeout = 30_000

/** Loads the captcha of a form. Returns a function that resolves with a new token for each submission. */
export function useContactCaptcha() {
  const lifetime = useLifetime()
  let widget: ReturnType<typeof start> | undefined

  async function start() {
    const locale = scope.language ?? ''
    const started = await GoogleReCaptcha().initialize(ENVIRONMENT.googleRecaptcha, { locale })
    lifetime.onEnd(started.destroy)
    return started
  }
  /** Discards a captcha that gave no token, so that the next submission of the form loads it again. */
  const discardCaptcha = () => (widget = undefined)
  widget = start()
  widget.catch(discardCaptcha)

  async function requestToken() {
    const { execute } = await (widget ??= start())
    return execute({ action: 'cavoraContactPage' })
  }

  return async () => {
    const token = await Promise.race([requestToken(), pause(tokenTimeout)]).catch(() => undefined)
    if (token) return token
    discardCaptcha()
    throw new Error('The captcha gave no token')
  }
}
