import { ref, watch } from 'vue'
import { listen } from '@/_core/kernel/events'
import { scope } from '@/_core/kernel/scope'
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
  const update = () => void (savedAt.value = Date.now())
  listen('event-settings-image-saved', update)
  // When the profile is loaded again, it may have a picture that the user has saved on another device.
  watch(
    () => scope.user,
    (user, before) => before && user?.avatar !== before.avatar && update(),
  )
  return { savedAt }
})
