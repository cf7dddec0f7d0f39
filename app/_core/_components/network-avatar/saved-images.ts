import { ref } from 'vue'
import { listen } from '@/_core/kernel/events'
import { sessionService } from '@/_core/session/session-lifetime'

declare module '@/_core/kernel/events' {
  interface AppEvents {
    /** The event that is announced when the user has saved a new profile picture. */
    'event-settings-image-saved': void
  }
}

/**
 * Stores when the user last saved a new picture. The picture's URL stays the same, so this time is added
 * to it: otherwise browsers would show the old picture from their cache.
 */
export const SavedImages = sessionService('SavedImages', () => {
  const savedAt = ref<number>()
  listen('event-settings-image-saved', () => (savedAt.value = Date.now()))
  return { savedAt }
})
