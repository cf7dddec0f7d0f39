import { GoogleReCaptcha } from '@/_core/captcha/google-re-captcha'
import { ENVIRONMENT } from '@/_core/config/environment'
import { useLifetime } from '@/_core/kernel/lifetime'
import { pause } from '@/_core/kernel/pause'
import { scope } from '@/_core/kernel/scope'

/** In milliseconds, as for a request. */
const patience = 30_000

/** Starts the captcha of a form, and gives what asks it for the token of one sending. */
export function useContactCaptcha() {
  const lifetime = useLifetime()
  let widget: ReturnType<typeof start> | undefined

  async function start() {
    const locale = scope.language ?? ''
    const started = await GoogleReCaptcha().initialize(ENVIRONMENT.googleRecaptcha, { locale })
    lifetime.onEnd(started.destroy)
    return started
  }
  /** One that could not be loaded is loaded again when it is needed. */
  const forget = () => (widget = undefined)
  widget = start()
  widget.catch(forget)

  async function ask() {
    const { execute } = await (widget ??= start())
    return execute({ action: 'cavoraContactPage' })
  }

  return async () => {
    const token = await Promise.race([ask(), pause(patience)]).catch(forget)
    if (!token) throw new Error('The captcha gave no token')
    return token
  }
}
