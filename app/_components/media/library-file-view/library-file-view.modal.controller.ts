import { computed, reactive, ref } from 'vue'
import { AppClipboard } from '@/_core/device/app-clipboard'
import { useLifetime } from '@/_core/kernel/lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** The state of the details below a library file: whether they are open, and whether the DOI was copied. */
export function CavoraFilesViewModalController() {
  const isDescriptionOpen = ref(true)
  const isCopied = ref(false)
  const copies = useLifetime()

  function doiCopied() {
    const copy = copies.renew()
    isCopied.value = true
    setTimeout(() => copy.isOver || (isCopied.value = false), 3000)
  }
  const doiError = () => FeedbackNotifications().info('CTRL_COPY')

  return reactive({
    isDescriptionOpen,
    toggleDescription: () => void (isDescriptionOpen.value = !isDescriptionOpen.value),
    /** The label (a translation key) and the CSS class of the button that copies the DOI. */
    doiActionText: computed(() => (isCopied.value ? 'COPIED' : 'COPY_TO_CLIPBOARD')),
    doiClass: computed(() => (isCopied.value ? 'button-balanced' : 'button-stable')),
    copyDoi: async (doi: string) => ((await AppClipboard().copy(doi)) ? doiCopied() : doiError()),
  })
}

export type CavoraFilesViewModal = ReturnType<typeof CavoraFilesViewModalController>
