import { today } from '../i18n/dates'

/**
 * Updates the dates on the screen at midnight, and when the phone wakes up on another day or in another time
 * zone.
 */
export function runToday() {
  const updateToday = () => void (today.value = new Date().toString().replace(/\d+:\d+:\d+/, ''))
  updateToday()
  setInterval(updateToday, 60_000)
  document.addEventListener('visibilitychange', updateToday)
}
