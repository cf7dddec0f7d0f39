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
  const open = (address: URL, target?: string | null) =>
    void window.open(address, (!hasShell() && target) || '_blank', 'noopener')

  return {
    open,

    /** Whether an address leads off the platform. */
    isExternal({ hostname: host }: URL) {
      const { hostname } = ENVIRONMENT.api
      return host !== '' && host !== hostname && !host.endsWith(`.${hostname}`)
    },

    /** Opens an address once the user agrees. Nothing but the answer closes the question. */
    async ask(address: URL, target?: string | null) {
      const isAgreed = await ModalService().open<boolean>({
        view: loadQuestion,
        data: address.href,
        size: 'sm',
        closeByNavigation: false,
        closeByEscape: false,
      })
      if (isAgreed) open(address, target)
    },
  }
})
