import { localDeployment } from '../../settings/deployment.ts'
import { service } from '../rules/service.ts'

/**
 * The external captcha service. It accepts every user as human, but works only with the site key of the local
 * settings.
 */
export const captcha = service()

captcha.get('/recaptcha/api.js', (c) => {
  const onLoad = c.req.query('onload') ?? ''
  const script = `
    const containers = []
    window.grecaptcha = {
      render(container, { sitekey, size }) {
        if (sitekey !== '${localDeployment.CAVORA_RECAPTCHA_KEY}') throw new Error('Invalid site key')
        if (size !== 'invisible') throw new Error('Invalid size')
        return containers.push(container) - 1
      },
      async execute(widgetId, { action }) {
        if (!containers[widgetId]?.isConnected) throw new Error('The widget is gone')
        return ['local-captcha', action, crypto.randomUUID()].join('.')
      },
    }
    window[${JSON.stringify(onLoad)}]?.()`
  return c.body(script, 200, { 'Content-Type': 'text/javascript' })
})
