import { translate } from '../i18n/translate'
import { prefetch } from '../kernel/prefetch'
import { service } from '../kernel/service'
import { Dismissed } from './dismissed'
import { errorLines } from './error-lines'
import { Layers } from './layers'

const loadBox = () => import('./popup.vue')
prefetch(loadBox)

const offlineTitle = '<i class="fa fa-wifi popup-icon"></i>'
/** The minimum time between two offline messages, in ms. */
const offlinePause = 10_000

/** Shows message boxes. The texts must be translated already. */
export const Popup = service('Popup', () => {
  const boxes = new Set<() => void>()
  let hasSaidOffline = false

  /**
   * Opens a message box. Resolves with the user's answer, or undefined if they dismiss the box. Never settles
   * if `closeAll` or the end of the session closes it.
   */
  function ask(title = '', message = '', buttons: { agree: string; refuse?: string }) {
    return new Promise<boolean | undefined>((resolve, fail) => {
      function answer(value?: boolean) {
        close()
        boxes.delete(close)
        resolve(value)
      }
      const close = Layers().open({
        kind: 'box',
        className: buttons.refuse ? undefined : 'popup-alert-message',
        load: loadBox,
        props: { title, message, ...buttons, answer },
        dismiss: answer,
        onError: fail,
      })
      boxes.add(close)
    })
  }

  async function alert(title?: string, message?: string) {
    await ask(title, message, { agree: translate('CORE.POPUP_ALERT.OK') })
  }

  return {
    alert,

    /** Shows the error messages in the response to a failed request. */
    alertError: (body?: unknown) =>
      alert(translate('CORE.POPUP_ALERT_ERROR.TITLE_ERROR'), errorLines(body)),

    /** Asks the user to confirm something. Rejects if they refuse or dismiss the box. */
    async confirm(title?: string, message?: string): Promise<true> {
      const answer = await ask(title, message, {
        agree: translate('CORE.POPUP_CONFIRM.CONFIRM'),
        refuse: translate('CORE.POPUP_CONFIRM.CANCEL'),
      })
      if (!answer) throw new Dismissed(answer)
      return answer
    },

    offline() {
      if (hasSaidOffline) return
      hasSaidOffline = true
      setTimeout(() => (hasSaidOffline = false), offlinePause)
      return alert(offlineTitle, translate('CORE.POPUP_OFFLINE.CHECK_INTERNET_CONNECTION'))
    },

    /**
     * Closes all boxes. Their promises never settle, so that code that waits for an answer does not
     * continue.
     */
    closeAll() {
      for (const close of boxes) close()
      boxes.clear()
    },
  }
})
