import { ref, type Ref } from 'vue'
import { ENVIRONMENT } from '../config/environment'
import { listen } from '../kernel/events'
import { Authentication } from '../session/authentication'
import { onSessionEnd } from '../session/session-lifetime'
import { AppModal } from '../ui/app-modal'
import { Popup } from '../ui/popup'

const inputEvents = ['pointerdown', 'keydown', 'wheel', 'touchmove']

/** Ends the session after a long time without user input. A dialog counts down the last seconds. */
export function runIdle({ isEnabled, idle, timeout } = ENVIRONMENT.idle) {
  if (!isEnabled) return
  const IdleModal = AppModal().fromTemplateUrl<Ref<number>>(() => import('./idle.modal.vue'), {
    size: 'sm',
  })
  const secondsLeft = ref(0)
  let lastTouch = 0
  let isWarning = false
  let timer: ReturnType<typeof setInterval> | undefined

  function recordActivity() {
    lastTouch = Date.now()
    if (isWarning) IdleModal.cancel()
    isWarning = false
  }

  function checkInactivity() {
    // Calculate the idle time from the clock, because the timer stops while the phone sleeps.
    const seconds = Math.floor((Date.now() - lastTouch) / 1000)
    secondsLeft.value = idle + timeout - seconds
    if (secondsLeft.value <= 0) return Authentication().logOut()
    if (seconds < idle || isWarning) return
    isWarning = true
    Popup().closeAll()
    IdleModal.open(secondsLeft).catch(() => undefined)
  }

  function start() {
    stop()
    timer = setInterval(checkInactivity, 1000)
  }

  function stop() {
    clearInterval(timer)
    timer = undefined
    recordActivity()
  }

  for (const name of inputEvents) document.addEventListener(name, recordActivity, { passive: true })
  listen('authentication:logged:in', start)
  // Start the timer also at the first refresh of a token, with which a session begins if the stored token has
  // expired. Ignore later refreshes, because they are no sign of user activity.
  listen('authentication:refresh:update', () => timer ?? start())
  onSessionEnd(stop)
}
