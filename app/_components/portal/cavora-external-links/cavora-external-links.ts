import { ENVIRONMENT } from '@/_core/config/environment'
import { hasShell } from '@/_core/device/shell'
import { prefetch } from '@/_core/kernel/prefetch'
import { service } from '@/_core/kernel/service'
import { ModalService } from '@/_core/ui/modal-service'

const loadConfirmation = () => import('./cavora-external-links.modal.mobile.vue')

/** Opens external links in the system's browser, after the user has confirmed. */
export const CavoraExternalLinks = service('CavoraExternalLinks', () => {
  prefetch(loadConfirmation)

  /** Opens a URL in the browser. Ignores `target` in the native shell, which opens every new window there. */
  const open = (address: string, target?: string | null) =>
    void window.open(address, (!hasShell() && target) || '_blank', 'noopener')

  /** The external link that was tapped last. `ask` opens it, if the user confirms. */
  const registered: { url?: string; target?: string | null } = {}

  return {
    open,
    set: (url: string, target?: string | null) => void Object.assign(registered, { url, target }),
    get: () => registered,

    /** Whether the text is an absolute URL. "/news" is not. */
    isUrl: (text?: string) => !!readUrl(text),

    /** Whether the URL leads to a host outside the platform's domain. */
    isExternal(address?: string) {
      const { hostname } = ENVIRONMENT.api
      const { hostname: host = '' } = readUrl(address) ?? {}
      return host !== '' && host !== hostname && !host.endsWith(`.${hostname}`)
    },

    /** Asks the user to confirm, and then opens the external link that was tapped last. */
    async ask() {
      const { url = '', target } = registered
      const isAgreed = await ModalService().open<boolean>({
        view: loadConfirmation,
        data: url,
        size: 'sm',
        closeByNavigation: false,
        closeByEscape: false,
      })
      if (isAgreed) open(url, target)
    },
  }
})

function readUrl(text = '') {
  try {
    return new URL(text)
  } catch {
    return undefined
  }
}
