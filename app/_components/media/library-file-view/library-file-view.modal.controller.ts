import { ref } from 'vue'
import { AppClipboard } from '@/_core/device/app-clipboard'
import { useLifetime } from '@/_core/kernel/lifetime'
import { FeedbackNotifications } from '@/_core/ui/feedback-notifications/feedback-notifications'

/** What the library's view has beside the file: the words about it, and its DOI to take along. */
export function CavoraFilesViewModalController() {
  const isDescriptionOpen = ref(true)
  const isCopied = ref(false)
  const copies = useLifetime()

  async function copyDoi(doi: string) {
    const copy = copies.renew()
    if (!(await AppClipboard().copy(doi))) return FeedbackNotifications().info('CTRL_COPY')
    isCopied.value = true
    setTimeout(() => copy.isOver || (isCopied.value = false), 3000)
  }

  return {
    isDescriptionOpen,
    toggleDescription: () => void (isDescriptionOpen.value = !isDescriptionOpen.value),
    isCopied,
    copyDoi,
  }
}
