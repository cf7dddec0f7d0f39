import { ENVIRONMENT } from '../config/environment'
import { joinAddress } from '../http/address'
import { service } from '../kernel/service'

/** What the service's script puts on the page. */
interface Library {
  render(container: HTMLElement, options: Record<string, string>): number
  execute(widgetId: number, params: { action: string }): Promise<string>
}

interface Options {
  locale?: string
  /** Of the service's badge. */
  position?: 'bottomright' | 'bottomleft' | 'inline'
  baseUrl?: string
}

declare global {
  interface Window {
    grecaptcha: Library
    _googleReCaptchaOnLoadCallback?: () => void
  }
}

/** An invisible captcha: the service decides by itself whether it needs to ask the user anything. */
export const GoogleReCaptcha = service('GoogleReCaptcha', () => {
  let loading: Promise<void> | undefined

  async function render(
    sitekey: string,
    { locale = 'en', position = 'bottomright', baseUrl = ENVIRONMENT.googleRecaptchaUrl }: Options,
  ) {
    for (const [name, value] of Object.entries({ sitekey, position, locale })) {
      if (typeof value === 'string') continue
      throw new TypeError(`Param ${name} has an unexpected type, a string is expected.`)
    }
    loading ??= load(baseUrl, locale).catch((error) => {
      // Off line now does not mean off line for good.
      loading = undefined
      throw error
    })
    await loading

    const container = createContainer()
    const widgetId = window.grecaptcha.render(container, {
      badge: position,
      sitekey,
      size: 'invisible',
    })
    return {
      /** A token for one request, which the receiving service has verified. */
      execute: async (params: { action: string }) => window.grecaptcha.execute(widgetId, params),
      destroy: () => container.remove(),
    }
  }

  return {
    /** Puts the one widget on the page, in place of an earlier one. */
    initialize(siteKey: string, options: Options = {}) {
      if (!siteKey) throw new TypeError('Param sitekey is required')
      return render(siteKey, options)
    },
  }
})

function createContainer() {
  const id = 'invisible-captcha'
  document.getElementById(id)?.remove()
  const container = Object.assign(document.createElement('div'), { id })
  document.body.append(container)
  return container
}

async function load(baseUrl: string, locale: string) {
  // Its script puts a part of it on the page before the rest has come.
  if (typeof window.grecaptcha?.render === 'function') return

  const address = new URL(joinAddress(baseUrl, 'recaptcha/api.js'))
  if (locale) address.searchParams.set('hl', locale)
  address.searchParams.set('onload', '_googleReCaptchaOnLoadCallback')

  const script = Object.assign(document.createElement('script'), { src: address.href, async: true })
  return new Promise<void>((resolve, reject) => {
    window._googleReCaptchaOnLoadCallback = resolve
    script.onerror = () => {
      script.remove()
      reject(new URIError(`The script ${address.href} is not accessible.`))
    }
    document.head.append(script)
  })
}
