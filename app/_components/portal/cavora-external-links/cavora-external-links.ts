import { ENVIRONMENT } from '@/_core/config/environment'
import { hasShell } from '@/_core/device/shell'
import { fetchLater } from '@/_core/kernel/fetch-later'
import { service } from '@/_core/kernel/service'
import { ModalService } from '@/_core/ui/modal-service'

const loadQuestion = () => import('./cavora-external-links.modal.mobile.vue')

/** Ways out of the app: the browser of the system shows what is not the app's own. */
export const CavoraExternalLinks = service('CavoraExternalLinks', () => {
  fetchLater(loadQuestion)

  /** The phone shell hands every new window to the system. */
  const open = (address: string, target?: string | null) =>
    void window.open(address, (!hasShell() && target) || '_blank', 'noopener')

  /** What the user is asked about: the last that was tapped. */
  const registered: { url?: string; target?: string | null } = {}

  return {
    open,
    set: (url: string, target?: string | null) => void Object.assign(registered, { url, target }),
    get: () => registered,

    /** Whether an address is one by itself, as "/news" is not. */
    isUrl: (text?: string) => !!readUrl(text),

    /** Whether an address leads off the platform. */
    isExternal(address?: string) {
      const { hostname } = ENVIRONMENT.api
      const { hostname: host = '' } = readUrl(address) ?? {}
      return host !== '' && host !== hostname && !host.endsWith(`.${hostname}`)
    },

    /** Opens what is registered once the user agrees. Nothing but the answer closes the question. */
    async ask() {
      const { url = '', target } = registered
      const isAgreed = await ModalService().open<boolean>({
        view: loadQuestion,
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
