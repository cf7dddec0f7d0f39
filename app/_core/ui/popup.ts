import { translate } from '../i18n/translate'
import { fetchLater } from '../kernel/fetch-later'
import { service } from '../kernel/service'
import { Dismissed } from './dismissed'
import { errorLines } from './error-lines'
import { Layers } from './layers'

const loadBox = () => import('./popup.vue')
fetchLater(loadBox)

const offlineTitle = '<i class="fa fa-wifi popup-icon"></i>'
/** How long one notice of a lost connection speaks for those that follow, in ms. */
const offlinePause = 10_000

/** Message boxes. Texts come translated. */
export const Popup = service('Popup', () => {
  const boxes = new Set<() => void>()
  let hasSaidOffline = false

  /** Gives the answer; nothing when the box is left another way. */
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
        leave: answer,
        fail,
      })
      boxes.add(close)
    })
  }

  async function alert(title?: string, message?: string) {
    await ask(title, message, { agree: translate('CORE.POPUP_ALERT.OK') })
  }

  return {
    alert,

    /** Shows what the body of a failed request says. */
    alertError: (body?: unknown) =>
      alert(translate('CORE.POPUP_ALERT_ERROR.TITLE_ERROR'), errorLines(body)),

    /** Rejects unless the user confirms. */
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

    /** Takes every box away without an answer: nothing that waits for one goes on. */
    closeAll() {
      for (const close of boxes) close()
      boxes.clear()
    },
  }
})
