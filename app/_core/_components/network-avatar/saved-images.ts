import { ref } from 'vue'
import { listen } from '@/_core/kernel/events'
import { userService } from '@/_core/session/session-lifetime'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** The user has a new picture. */
    'event-settings-image-saved': void
  }
}

/**
 * When the user saved a new picture in this run. It has the address of the one before, which browsers
 * keep: they only ask again for an address that differs.
 */
export const SavedImages = userService('SavedImages', () => {
  const savedAt = ref<number>()
  listen('event-settings-image-saved', () => (savedAt.value = Date.now()))
  return { savedAt }
})
